/*
 * Shows a reward in a grid, or a sign when it holds no items, and on closing refreshes the
 * currency and the resonance of the level sync screen.
 */
#include "features/characters/levelsync/UIExceedRewardPopup.h"

#include "features/characters/levelsync/UILevelSync.h"

namespace game {
namespace {

const RegisterClass<UIExceedRewardPopup> kClass;

}  // namespace

void UIExceedRewardPopup::Bind(Binder& b) { b("m_rewardGrid", m_rewardGrid)("m_emptyGo", m_emptyGo); }

void UIExceedRewardPopup::SetInfo(const Ref<protocol::RewardResultInfo>& reward) {
  m_rewardGrid.SetData(reward);
  // The grid is asked about the reward it was just given, so SetData has to run first.
  m_emptyGo->SetActive(m_rewardGrid.IsNoneItem());
}

void UIExceedRewardPopup::Close() {
  UIPopup::Close();
  Ui().UpdateCurrency(true);
  Ui().Get<UILevelSync>()->UpdateLevelup();  // the reward may pay for the first point
}

}  // namespace game
