/*
 * Offers the sign-in platforms and the guest login, and leaves the login itself to UILogin. One
 * popup holds both views: OnActivePanel switches between the choice and the guest's warning, and
 * each opening starts with the choice.
 */
#include "features/login/title/UIPlatformPopup.h"

#include "features/login/title/UILogin.h"
#include "player/LocalChanges.h"
#include "ui/start/PlatformManager.h"

namespace game {
namespace {

const RegisterClass<UIPlatformPopup> kClass;

}  // namespace

using protocol::PlatformType;

void UIPlatformPopup::Bind(Binder& b) {
  b("m_textTitle", m_textTitle)("m_guestPanelGo", m_guestPanelGo)("m_choiceGo", m_choiceGo);
  b("m_buttonAppleLogin", m_buttonAppleLogin);
  b.On("OnActivePanel", &UIPlatformPopup::OnActivePanel)
      .On("OnClickLogin", &UIPlatformPopup::OnClickLogin)
      .On("OnClickGuestLogin", &UIPlatformPopup::OnClickGuestLogin);
}

void UIPlatformPopup::OnActivePanel(bool isGuest) {
  m_textTitle->SetText(Texts().GetString(isGuest ? "ui_main_13" : "ui_option_login_select"));
  m_guestPanelGo->SetActive(isGuest);
  m_choiceGo->SetActive(!isGuest);
  m_buttonAppleLogin->SetActive(PlatformManager::IsSupported(PlatformType::kApple));
}

void UIPlatformPopup::OnClickLogin(PlatformType platform) { Ui().Get<UILogin>()->SignInWith(platform, false); }

void UIPlatformPopup::OnClickGuestLogin() {
  ForgetPlatform();  // one may have been tried before
  Ui().Get<UILogin>()->LogIn();
}

// Back leads from the guest's warning to the choice, and does nothing in the choice itself. The
// press counts as handled in both cases.
bool UIPlatformPopup::OnBackPressed() {
  if (m_guestPanelGo->IsActive()) OnActivePanel(false);
  return true;
}

}  // namespace game
