/*
 * Leads from the first tap to the main scene. The saved platform decides the way: without one the
 * platform popup opens, a guest logs in directly, and Google or Apple first signs in silently.
 * After a sign-in by hand the server is asked whether that identity has an account already, which
 * is then loaded; if not, the device's account is logged in and linked. A new account needs one
 * more tap, and m_toLink carries the platform over that wait.
 */
#include "features/login/title/UILogin.h"

#include <algorithm>

#include "core/Format.h"
#include "core/RandomUtility.h"
#include "features/login/title/UIServerPopup.h"
#include "features/login/title/UITermPopup.h"
#include "net/api/HalvenorNetworkManager.h"
#include "net/client/NetworkConfig.h"
#include "player/LocalChanges.h"
#include "protocol/core/Account.h"
#include "shell/SoundManager.h"
#include "shell/UserManager.h"
#include "ui/SceneManager.h"
#include "ui/start/PlatformManager.h"
#include "ui/start/ServerStatus.h"

namespace game {
namespace {

const RegisterClass<UILogin> kClass;

}  // namespace

using protocol::PlatformType;

namespace {

PlatformType SavedPlatform() { return static_cast<PlatformType>(UserManager::Instance()->LoadPlatformType()); }

// No saved platform counts as a guest too, so that account recovery is on offer before the player
// has chosen one.
bool IsGuest(PlatformType platform) { return platform == PlatformType::kInvalid || platform == PlatformType::kGuest; }

void EnterMainScene() { Scenes().ChangeScene(SceneType::kMain, SceneTransitionAnimationType::kFadeInOut); }

void ShowError(protocol::RequestErrorType) { Ui().OpenErrorMessage({}, {}); }

}  // namespace

void UILogin::Bind(Binder& b) {
  b("m_versionText", m_versionText)("m_textServer", m_textServer)("m_touchScreen", m_touchScreen);
  b("m_touchFirstLoginScreen", m_touchFirstLoginScreen)("m_accountRecoverGo", m_accountRecoverGo);
  b.On("OnClickLogin", &UILogin::OnClickLogin)
      .On("OnClickFirstLogin", &UILogin::OnClickFirstLogin)
      .On("OnClickServer", &UILogin::OnClickServer)
      .On("OnClickAccountRecover", &UILogin::OnClickAccountRecover);
}

void UILogin::OnOpen() {
  m_versionText->SetText(
      Texts().GetString("ui_login_version", NetworkConfig::ClientVersion, ServerStatus::GetAssetBundleVersion()));
  // MaxSever is itself a valid index, so the range is given an end of MaxSever + 1. With a
  // recommended 3 and a highest 5 the call gets 3 and 6; a recommended 9 is first cut to 5, which
  // keeps the start below the end.
  const int first = std::min(NetworkConfig::RecommendServer, NetworkConfig::MaxSever);
  SetCurrentServer(RandomUtility::GenerateRange(first, NetworkConfig::MaxSever + 1));
  UserManager::Instance()->DeleteRecoverIDandPW();
  SoundManager::Instance()->PlayBGM(SoundType::bgm_main);
  m_touchScreen->Hide();
  m_accountRecoverGo->Hide();
  m_touchFirstLoginScreen->Hide();
  // A platform left over from an earlier attempt must not be linked to the next new account.
  m_toLink = {};
  if (UITermPopup::IsAgreed()) {
    ShowTouchScreen();
  } else {
    Ui().Open(UIType::kTermAgree);
  }
}

bool UILogin::OnBackPressed() {
  Ui().OpenApplicationQuitMessage();
  return true;
}

void UILogin::ShowTouchScreen() {
  m_touchFirstLoginScreen->Hide();
  m_touchScreen->Show();
  m_accountRecoverGo->SetActive(IsGuest(SavedPlatform()));
}

void UILogin::SetCurrentServer(int index) {
  m_currentServer = index;
  m_textServer->SetText(ServerName(index));
}

// The shown number is one above the index: index 0 becomes S001.
std::string UILogin::ServerName(int index) { return Format("S{0:D3}", index + 1); }

void UILogin::OnClickServer() {
  if (Ui().Open(UIType::kSeverSelect)) Ui().Get<UIServerPopup>()->SetInfo(m_currentServer);
}

void UILogin::OnClickAccountRecover() { Ui().Open(UIType::kAccountRecover); }

// --- The ways in

void UILogin::OnClickLogin() {
  if (PlatformManager::IsIngamePlatformLogin) {
    // Cleared before the login, so the flag spares the player the platform's sign-in for this one
    // tap only.
    PlatformManager::IsIngamePlatformLogin = false;
    return LogIn();
  }
  switch (SavedPlatform()) {
    case PlatformType::kInvalid: Ui().Open(UIType::kPlatform); break;
    case PlatformType::kGuest: LogIn(); break;
    case PlatformType::kGoogle:
    case PlatformType::kApple: SignInWith(SavedPlatform(), true); break;
    default: break;
  }
}

void UILogin::LogIn() {
  if (Ui().IsOpen(UIType::kPlatform)) Ui().Close(UIType::kPlatform);
  Api().initNetwork(Alive(this, [this](bool isLoggedIn) { isLoggedIn ? EnterMainScene() : ShowFirstLogin(); }));
}

// A new account begins on the server that its first login names, so the player may still choose one.
void UILogin::ShowFirstLogin() {
  m_touchScreen->Hide();
  m_touchFirstLoginScreen->Show();
  m_accountRecoverGo->SetActive(IsGuest(SavedPlatform()));
}

// A login that is refused leaves the player here, to try again.
void UILogin::OnClickFirstLogin() {
  const auto onLogin = [this](bool) { m_toLink == PlatformType{} ? EnterMainScene() : Link(m_toLink); };
  Api().InitLogin(Alive(this, onLogin), m_currentServer);
}

void UILogin::SignInWith(PlatformType platform, bool isSilent) {
  if (isSilent && platform == PlatformType::kApple) {
    // If the last Apple user cannot be taken over, isSilent turns false and the player is asked
    // after all. The sign-in then counts as one by hand: success goes through CheckPlatform, and a
    // failure leaves the saved account alone.
    isSilent = Platforms().SignInAsLastAppleUser();
    if (isSilent) return OnSignedIn(platform, true);
  }
  Platforms().SignIn(platform, isSilent, Alive(this, [=, this] { OnSignedIn(platform, isSilent); }),
                     Alive(this, [=, this](SignIn::Result::Kind why) { OnSignInFailed(why, isSilent); }));
}

void UILogin::OnSignedIn(PlatformType platform, bool isSilent) {
  Platforms().UseIdentity(platform);
  // A silent sign-in is for an account that was linked before, so the server need not be asked
  // whether there is one.
  if (isSilent) return LogIn();
  Api().CheckPlatform(Alive(this, [=, this](const protocol::PlatformCheckResultMessage& answer) {
    answer.IsExists ? LoadLinkedAccount() : LogInAndLink(platform);
  }));
}

// Only when the phone knows nobody any more is the account given up.
void UILogin::OnSignInFailed(SignIn::Result::Kind why, bool isSilent) {
  if (!isSilent || why != SignIn::Result::Kind::kNoAccount) return;
  UserManager::Instance()->ResetUserData();
  ForgetShops();
  // The reset takes the stored consent with it. It was given before this login, so it is put back
  // and the player is not asked again.
  UITermPopup::Agree();
  ShowTouchScreen();
}

void UILogin::LoadLinkedAccount() {
  Api().platformLoadAccount(false, Alive(this, [this] { LogIn(); }), ShowError);
}

void UILogin::LogInAndLink(PlatformType platform) {
  Api().initNetwork(Alive(this, [=, this](bool isLoggedIn) {
    Ui().Close(UIType::kPlatform);
    // With an account logged in, the link can follow at once. A new one does not exist until
    // OnClickFirstLogin, so the platform waits in m_toLink.
    if (isLoggedIn) return Link(platform);
    m_toLink = platform;
    ShowFirstLogin();
  }));
}

void UILogin::Link(PlatformType platform) {
  Platforms().UseIdentity(platform);  // the login has just told the client that the account is a guest's
  const auto onLinked = [platform] {
    // Saved only after the server has made the link. Were it saved earlier, a refused link would
    // send the next tap to a silent sign-in for a platform that the account does not belong to.
    UserManager::Instance()->SavePlatform(static_cast<std::int32_t>(platform));
    EnterMainScene();
  };
  const auto onFail = [this](protocol::RequestErrorType error) {
    ShowError(error);
    ShowTouchScreen();  // as a guest the player can go on
  };
  Api().JoinPlatform(false, Alive(this, onLinked), Alive(this, onFail));
}

}  // namespace game
