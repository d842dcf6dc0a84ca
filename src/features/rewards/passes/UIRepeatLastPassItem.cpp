/*
 * Fills the row for the repeating reward, which has its own rules in PassManager instead of those
 * of the ordinary tiers.
 */
#include "features/rewards/passes/UIRepeatLastPassItem.h"

#include "features/rewards/passes/UIPassRewardItem.h"
#include "player/PassManager.h"

namespace game {
namespace {

const RegisterClass<UIRepeatLastPassItem> kClass;

}  // namespace

void UIRepeatLastPassItem::Bind(Binder& b) {
  b("m_rewardItem", m_rewardItem)("m_textRepeat", m_textRepeat)("m_bgGos", m_bgGos, 2)("m_dimGo", m_dimGo);
}

void UIRepeatLastPassItem::Setup(const PassData& repeatRow, std::function<void()> claimed) {
  // Reached and ready are separate: the row can be lit while its reward is not yet claimable.
  const bool isReached = PassManager::Instance()->IsLastPassIndexDict.At(repeatRow.passID);
  const bool isReady = PassManager::Instance()->IsRepeatRewardReady(repeatRow.passID);
  ShowOnly(m_bgGos, isReached ? 1 : 0);
  m_dimGo->SetActive(!isReached);
  m_textRepeat->SetText(Texts().GetString("premium_shop_pass_repeat", repeatRow.repeat));
  m_rewardItem->Initialize(repeatRow.premiumItemID01, repeatRow.premiumItemCount01);
  // Check is never used here, because the reward can come again after a claim.
  m_rewardItem->SetState(isReady ? PassItemState::Enable : PassItemState::Disable);
  m_rewardItem->Claimed = std::move(claimed);
}

}  // namespace game
