/*
 * Asks for consent to the terms and the privacy policy and keeps it in the device's preferences.
 * OnCheckAgree goes on only with both toggles on: it stores the consent, closes, and leaves the
 * login screen ready with the platform popup over it.
 */
#include "features/login/title/UITermPopup.h"

#include "engine/base/Preferences.h"
#include "features/login/title/UILogin.h"
#include "ui/start/WebPage.h"

namespace game {
namespace {

const RegisterClass<UITermPopup> kClass;

constexpr std::string_view kTermAgreeKey = "TermAgree";

}  // namespace

void UITermPopup::Bind(Binder& b) {
  b("m_agree1", m_agree1)("m_agree2", m_agree2)("m_agreeOn", m_agreeOn)("m_agreeOff", m_agreeOff);
  b.On("OnClickAgree", &UITermPopup::OnClickAgree)
      .On("OnClickTerms", &UITermPopup::OnClickTerms)
      .On("OnClickPersonalInformation", &UITermPopup::OnClickPersonalInformation)
      .On("OnCheckAgree", &UITermPopup::OnCheckAgree);
}

bool UITermPopup::IsAgreed() { return engine::Prefs().GetInt(kTermAgreeKey) != 0; }

void UITermPopup::Agree() {
  engine::Prefs().SetInt(kTermAgreeKey, 1);
  // Written out at once, so that the consent is not lost if the app ends soon after.
  engine::Prefs().Flush();
}

void UITermPopup::OpenInit() {
  m_agree1->SetSilently(false);
  m_agree2->SetSilently(false);
  // The toggles were reset silently, so the button's look is brought in line with them here.
  OnClickAgree();
}

void UITermPopup::OnClickAgree() {
  const bool isAgreed = m_agree1->IsOn() && m_agree2->IsOn();
  m_agreeOn->SetActive(isAgreed);
  m_agreeOff->SetActive(!isAgreed);
}

void UITermPopup::OnClickPersonalInformation() { ReadPage("privacy", m_agree1); }

void UITermPopup::OnClickTerms() { ReadPage("terms", m_agree2); }

void UITermPopup::ReadPage(const std::string& page, Weak<Toggle> agree) {
  OpenPage(page, Alive(this, [agree](bool isOpened) {
             // A page that did not open leaves the toggle as it was.
             if (isOpened) agree->Set(true);
           }));
}

void UITermPopup::OnCheckAgree() {
  if (!m_agree1->IsOn() || !m_agree2->IsOn()) return Ui().ShowToastMessage("main_ui_terms_alert");
  Agree();
  Close();
  Ui().Get<UILogin>()->ShowTouchScreen();
  Ui().Open(UIType::kPlatform);
}

}  // namespace game
