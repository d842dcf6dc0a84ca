/*
 * Links the account to a sign-in platform through a chain of callbacks. After the sign-in the
 * server is asked whether the platform's identity is known. An unknown one is joined to this
 * account. For a known one the server first tells whether the link is the player's own, and if
 * not, the player may load the other account. m_isLinking is true while this chain is unfinished,
 * and GiveUpLink uses it to sign out of the platform when the chain breaks off.
 */
#include "features/login/options/UIOptionPlatformPopup.h"

#include "features/login/options/BackToLogin.h"
#include "features/login/options/PlatformOffer.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "protocol/core/Account.h"
#include "shell/UserManager.h"
#include "ui/start/PlatformManager.h"

namespace game {
namespace {

const RegisterClass<UIOptionPlatformPopup> kClass;

}  // namespace

using protocol::PlatformType;
using protocol::RequestErrorType;

void UIOptionPlatformPopup::Bind(Binder& b) {
  b("m_textTitle", m_textTitle);
  b("m_buttonGoogleLogin", m_buttonGoogleLogin)("m_buttonAppleLogin", m_buttonAppleLogin);
  b("m_buttonGoogleLogout", m_buttonGoogleLogout)("m_buttonAppleLogout", m_buttonAppleLogout);
  b.On("OnClickLogin", &UIOptionPlatformPopup::OnClickLogin)
      .On("OnClickLogoutPlatform", &UIOptionPlatformPopup::OnClickLogoutPlatform);
}

void UIOptionPlatformPopup::Open() {
  UIPopupInPopup::Open();
  const PlatformOffer offer =
      OfferFor(Player().PlatformInfo->PlatformType, PlatformManager::IsSupported(PlatformType::kApple));
  m_textTitle->SetText(Texts().GetString(offer.TitleKey));
  m_buttonGoogleLogin->SetActive(offer.GoogleLogin);
  m_buttonAppleLogin->SetActive(offer.AppleLogin);
  m_buttonGoogleLogout->SetActive(offer.GoogleLogout);
  m_buttonAppleLogout->SetActive(offer.AppleLogout);
}

// Another message may have replaced the question whether to load an account, so that it was never answered.
void UIOptionPlatformPopup::Close() {
  GiveUpLink();
  UIPopupInPopup::Close();
}

void UIOptionPlatformPopup::OnClickLogoutPlatform() {
  // SignOut is a free function that uses nothing of the popup, so it needs no Alive around it.
  Ui().Ask({.title = Texts().GetString("common_ui_title_01"),
            .message = Texts().GetString("ui_popup_alarm_messege_logout_confirm"),
            .ok = SignOut,
            .cancelButton = true,
            .closeButton = true});
}

// --- Linking, step by step

void UIOptionPlatformPopup::OnClickLogin(PlatformType platform) {
  // A new try first signs out of whatever an unfinished one has left behind.
  GiveUpLink();
  Platforms().SignIn(platform, false, Alive(this, [=, this] { OnPlatformProcess(platform); }),
                     [](SignIn::Result::Kind) {});
}

void UIOptionPlatformPopup::OnPlatformProcess(PlatformType platform) {
  m_isLinking = true;
  // Comes before the check, which is not told the platform itself.
  Platforms().UseIdentity(platform);
  const auto onChecked = [=, this](const protocol::PlatformCheckResultMessage& answer) {
    answer.IsExists ? FindOutWhoseLink(platform) : LinkAccount(platform);
  };
  Api().CheckPlatform(Alive(this, onChecked), Alive(this, [this] { GiveUpLink(); }));
}

// The account may be the player's own: an earlier link has reached the server, and its answer got lost.
void UIOptionPlatformPopup::FindOutWhoseLink(PlatformType platform) {
  const auto onFail = [this](RequestErrorType error) {
    // Only this error means that the link belongs to another account, which can be loaded. Any
    // other ends the attempt with a message.
    error == RequestErrorType::kPlatformAlreadyJoined ? AskToLoadAccount() : OnRefused();
  };
  Api().ConfirmOwnLink(Alive(this, [=, this] { OnLinked(platform); }), Alive(this, onFail));
}

void UIOptionPlatformPopup::LinkAccount(PlatformType platform) {
  Api().JoinPlatform(false, Alive(this, [=, this] { OnLinked(platform); }),
                     Alive(this, [this](RequestErrorType) { OnRefused(); }));
}

void UIOptionPlatformPopup::OnLinked(PlatformType platform) {
  // Must come before Close, which calls GiveUpLink and would otherwise sign out of the platform
  // that was just linked.
  m_isLinking = false;
  UserManager::Instance()->SavePlatform(static_cast<std::int32_t>(platform));
  Ui().OpenAlertMessage(Texts().GetString("ui_popup_messege_data_connect_success"));
  Close();
  Linked();
}

void UIOptionPlatformPopup::AskToLoadAccount() {
  // Cancel also has work to do here: it signs out of the platform, as the account stays unlinked.
  Ui().Ask({.title = Texts().GetString("common_ui_title_01"),
            .message = Texts().GetString("ui_popup_messege_data_load_confirm"),
            .ok = Alive(this, [this] { LoadAccount(); }),
            .cancel = Alive(this, [this] { GiveUpLink(); }),
            .cancelButton = true});
}

void UIOptionPlatformPopup::LoadAccount() {
  const auto onLoaded = [this] {
    // The loaded account lives on this sign-in, so closing the popup from now on must not end it.
    m_isLinking = false;
    EnterLoadedAccount();
  };
  Api().platformLoadAccount(true, Alive(this, onLoaded), Alive(this, [this](RequestErrorType) { OnRefused(); }));
}

void UIOptionPlatformPopup::OnRefused() {
  Ui().OpenErrorMessage({}, {});
  GiveUpLink();
}

void UIOptionPlatformPopup::GiveUpLink() {
  // Lets Close, a new try and each failed answer call this freely, as only the first call in an
  // attempt signs out.
  if (!m_isLinking) return;
  m_isLinking = false;
  Platforms().LogOutPlatform(false);
}

}  // namespace game
