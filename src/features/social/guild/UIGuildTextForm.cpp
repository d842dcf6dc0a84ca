/*
 * Sets up a text field from a single TextLength, which feeds both the hint and the field's limits,
 * so the two agree whenever SetInfo() runs.
 */
#include "features/social/guild/UIGuildTextForm.h"

#include "features/social/guild/GuildTexts.h"

namespace game {
namespace {

const RegisterClass<UIGuildTextForm> kClass;

}  // namespace

void UIGuildTextForm::Bind(Binder& b) {
  b("m_textHint", m_textHint)("m_inputField", m_inputField).On("OnClickOk", &UIGuildTextForm::OnClickOk);
}

void UIGuildTextForm::SetInfo(TextLength length, std::string_view text) {
  m_textHint->SetText(LengthHint(length));
  m_inputField->SetInfo(length.Shortest, length.Longest);
  m_inputField->SetText(text);
}

}  // namespace game
