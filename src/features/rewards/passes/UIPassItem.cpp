/*
 * Fills the row of one tier by passing the tier to its marker and rewards, and reports taps on the
 * rewards through Claimed.
 */
#include "features/rewards/passes/UIPassItem.h"

#include "features/rewards/passes/UIPassIcon.h"
#include "features/rewards/passes/UIPassRewardItem.h"

namespace game {
namespace {

const RegisterClass<UIPassItem> kClass;

using protocol::PassRewardType;

}  // namespace

void UIPassItem::Bind(Binder& b) {
  b("m_marker", m_marker)("m_freeItem", m_freeItem)("m_premiumItems", m_premiumItems, 2);
  b("m_bgGos", m_bgGos, 2)("m_dimGo", m_dimGo);
}

void UIPassItem::OnCreate() {
  // The handlers are set once but read m_tierID at the tap, so they follow the tier that Setup
  // stored last.
  m_freeItem->Claimed = [this] { Claimed(m_tierID, PassRewardType::kFree); };
  for (const auto& item : m_premiumItems) item->Claimed = [this] { Claimed(m_tierID, PassRewardType::kPremium); };
}

void UIPassItem::Setup(const PassData& tier, int index) {
  m_tierID = tier.ID;
  m_marker->Setup(tier, index);
  ShowOnly(m_bgGos, IsCurrent(tier, index) ? 1 : 0);
  m_dimGo->SetActive(!IsReached(tier));
  m_freeItem->Initialize(tier.freeItemID01, tier.freeItemCount01);
  m_premiumItems[0]->Initialize(tier.premiumItemID01, tier.premiumItemCount01);
  // A tier with one premium reward has the ID 0 here, which hides the second cell. Both cells
  // share one state and one claim.
  m_premiumItems[1]->Initialize(tier.premiumItemID02, tier.premiumItemCount02);
  m_freeItem->SetState(StateOf(tier, PassRewardType::kFree));
  for (const auto& item : m_premiumItems) item->SetState(StateOf(tier, PassRewardType::kPremium));
}

}  // namespace game
