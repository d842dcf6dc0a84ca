/*
 * Draws one day as a row that spells out the reward in words beside its picture. Each call of Draw
 * sets the button, the background and the completed mark from the state alone, so a redraw after a
 * claim leaves nothing of the old state.
 */
#include "features/rewards/events/UIDailyAttendanceItem.h"

#include "core/Format.h"
#include "gamedata/Data.h"
#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/ItemData.h"
#include "ui/widgets/UIRewardItem.h"

namespace game {
namespace {

const RegisterClass<UIDailyAttendanceItem> kClass;

}  // namespace

void UIDailyAttendanceItem::Bind(Binder& b) {
  b("m_textDay", m_textDay)("m_rewardItem", m_rewardItem)("m_textDescription", m_textDescription);
  b("m_completeGo", m_completeGo)("m_buttonOn", m_buttonOn)("m_buttonOff", m_buttonOff)("m_bgGos", m_bgGos, 2);
  b.On("OnClickGetReward", &UIDailyAttendanceItem::OnClickGetReward);
}

void UIDailyAttendanceItem::Draw(State state, const PackageData& reward) {
  // ReceiveID points into the character table or the item table, depending on the kind of reward,
  // so the kind must be tested before the lookup.
  const std::string name =
      IsCharacter(reward) ? Texts().GetString(Data().CharacterDataStorage()->GetCharacterData(reward.ReceiveID)->Name)
                          : Texts().GetItemName(Data().ItemDataStorage()->GetItemData(reward.ReceiveID));
  m_textDay->SetText(DayText());
  m_textDescription->SetText(Format("{0} {1}", name, Texts().GetString("ui_main_47", reward.MinValue)));
  m_completeGo->SetActive(state == State::AlreadyGet);
  ShowTwin(m_buttonOn, m_buttonOff, IsClaimable(state));
  // Index 1 is today's background. A day in the state GetAble can be claimed too, but keeps the
  // ordinary one.
  ShowOnly(m_bgGos, state == State::Current ? 1 : 0);
  const auto cell = RewardOf(reward);
  cell->SetDisable(state == State::Disable);
  m_rewardItem->Setup(cell);
}

}  // namespace game
