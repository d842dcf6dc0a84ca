/*
 * Draws one day as a card with its name, its reward and a frame for claiming. AttendanceDay calls
 * Draw again after a claim, so each call sets the check and the frame anew from the state.
 */
#include "features/rewards/events/UIAttendanceSpecialDayReward.h"

#include "ui/widgets/UIRewardItem.h"

namespace game {
namespace {

const RegisterClass<UIAttendanceSpecialDayReward> kClass;

}  // namespace

void UIAttendanceSpecialDayReward::Bind(Binder& b) {
  b("m_textDay", m_textDay)("m_rewardItem", m_rewardItem)("m_selectGo", m_selectGo);
  b.On("OnClickGetReward", &UIAttendanceSpecialDayReward::OnClickGetReward);
}

void UIAttendanceSpecialDayReward::Draw(State state, const PackageData& reward) {
  m_textDay->SetText(DayText());
  const auto cell = RewardOf(reward);
  // The check goes onto the cell before Setup hands the cell to the reward item.
  cell->SetCheck(state == State::AlreadyGet);
  m_rewardItem->Setup(cell);
  if (IsCharacter(reward)) m_rewardItem->CharacterButtonEnable();
  m_selectGo->SetActive(IsClaimable(state));
}

}  // namespace game
