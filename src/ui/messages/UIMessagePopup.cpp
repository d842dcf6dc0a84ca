#include "ui/messages/UIMessagePopup.h"

#include <utility>

namespace game {
namespace {

const RegisterClass<UIMessagePopup> kClass;

void SetText(Label& label, const std::string& text, std::string_view usualKey) {
  label.SetText(text.empty() ? Texts().GetString(usualKey) : text);
}

}  // namespace

void UIMessagePopup::Bind(Binder& b) {
  b("m_title", m_title)("m_message", m_message)("m_answers", m_answers)("m_buttonXGo", m_buttonXGo);
  b("m_buttonOk", m_buttonOk)("m_textOk", m_textOk)("m_buttonCancel", m_buttonCancel)("m_textCancel", m_textCancel);
  b.On("OnClickOk", &UIMessagePopup::OnClickOk)
      .On("OnClickCancel", &UIMessagePopup::OnClickCancel)
      .On("OnClickClose", &UIMessagePopup::OnClickClose);
}

void UIMessagePopup::SetMessage(MessageSettings settings) {
  m_settings = std::move(settings);
  engine::TextStyle style = m_message->Style();
  style.Plain = m_settings.isPlainText;
  m_message->SetStyle(style);
  SetText(*m_title, m_settings.title, "ui_main_13");
  SetText(*m_message, m_settings.message, "common_ui_desc_01");
  m_message->GetNode().SetOffset({});  // from its first line
  SetText(*m_textOk, m_settings.okText, "ui_main_03");
  SetText(*m_textCancel, m_settings.cancelText, "ui_main_04");
  // A thumb that taps on takes the only way out in the end, but it answers no question.
  const bool mayClose = m_settings.closeButton && !m_settings.closeRunsOk;
  m_answers->NeedsRest = m_settings.cancelButton || (m_settings.ok && mayClose);
  m_buttonCancel->SetActive(m_settings.cancelButton);
  m_buttonXGo->SetActive(m_settings.closeButton);
}

void UIMessagePopup::Close() {
  m_settings.isOnlyWayOn = false;
  // Inside a UIMessagePopupInPopup the message is not on the stack of popups: it opens and closes with that panel.
  const auto around = GetNode().GetInParents<UIPopupInPopup>();
  around ? around->Close() : UIPopup::Close();
  Accept();
}

// The popup closes before the action runs, since the action may ask the next question.
void UIMessagePopup::OnClickOk() {
  const auto ok = m_settings.ok;
  Close();
  if (ok) ok();
}

void UIMessagePopup::OnClickCancel() {
  if (RunBeforeClose(m_settings.cancel)) Close();
}

void UIMessagePopup::OnClickClose() {
  if (RunCloseAction()) Close();
}

bool UIMessagePopup::RunCloseAction() {
  return RunBeforeClose(m_settings.closeRunsOk ? m_settings.ok : m_settings.cancel);
}

// The back key does what the close button does, but never runs `cancel`. Without that button it does nothing.
bool UIMessagePopup::OnBackPressed() {
  if (m_settings.closeButton) m_settings.closeRunsOk ? OnClickClose() : Close();
  return true;
}

bool UIMessagePopup::CheckBackgroundClose() {
  if (!m_settings.closeButton && !m_settings.backgroundCloses) return false;
  return RunCloseAction();
}

}  // namespace game
