/*
 * Draws one day, or the bonus, as a tile with an icon and an amount. Each call of Draw sets the
 * marks from the state alone, so the tile can be redrawn after a claim.
 */
#include "features/rewards/events/UINewUserAttendanceItem.h"

#include "shell/SpriteManager.h"

namespace game {
namespace {

const RegisterClass<UINewUserAttendanceItem> kClass;

}  // namespace

void UINewUserAttendanceItem::Bind(Binder& b) {
  b("m_textDay", m_textDay)("m_textValue", m_textValue)("m_icon", m_icon)("m_currentGo", m_currentGo);
  b("m_checkGo", m_checkGo)("m_disableGo", m_disableGo)("m_button", m_button);
  b.On("OnClickGetReward", &UINewUserAttendanceItem::OnClickGetReward);
}

void UINewUserAttendanceItem::Draw(State state, const PackageData& reward) {
  m_textDay->SetText(DayText());
  m_textValue->SetText(Texts().GetString("ui_main_47", reward.MinValue));
  m_icon->SetPicture(IsCharacter(reward) ? Sprites().GetCharacterProfile(reward.ReceiveID)
                                         : Sprites().GetItemSprite(reward.ReceiveID));
  m_currentGo->SetActive(state == State::Current);
  m_checkGo->SetActive(state == State::AlreadyGet);
  // A claimed day is no longer claimable, so it shows m_disableGo together with the check.
  ShowTwin(m_button, m_disableGo, IsClaimable(state));
}

}  // namespace game
