/*
 * Asks for a guild name within the limits of kGuildNameLength and hands it to OnChosen, without
 * closing itself.
 */
#include "features/social/guild/UIGuildNamePopup.h"

#include "features/social/guild/GuildTexts.h"
#include "gamedata/Enums.h"

namespace game {
namespace {

const RegisterClass<UIGuildNamePopup> kClass;

}  // namespace

void UIGuildNamePopup::Bind(Binder& b) {
  b("m_textHint", m_textHint)("m_inputField", m_inputField).On("OnClickOk", &UIGuildNamePopup::OnClickOk);
}

void UIGuildNamePopup::SetInfo(std::string_view name, int price) {
  m_textHint->SetText(LengthHint(kGuildNameLength));
  // A price of 500 passes ItemID::Cash and 500, while a price of 0 passes 0 for both.
  m_inputField->SetInfo(kGuildNameLength.Shortest, kGuildNameLength.Longest, price > 0 ? ItemID::Cash : 0, price);
  m_inputField->SetText(name);
}

void UIGuildNamePopup::OnClickOk() {
  Accept();
  OnChosen(m_inputField->GetText());
}

}  // namespace game
