#pragma once

#include "battleview/StageContent.h"
#include "features/content/bounty/UIBountyPanelItem.h"
#include "features/content/bounty/UIBountyStageItem.h"
#include "features/content/bounty/UIBountyTickets.h"
#include "ui/widgets/UICurrency.h"

namespace game {

// The bounties: a list of their cards, and the stages of the one that is chosen. Tickets and the time until they are
// renewed stand below both.
class UIBounty : public Screen<UIType::kBounty>, public StageScreen {
 public:
  void Bind(Binder& b) override;
  void Initialize() override;
  bool OnBackPressed() override;
  void OnStageEnd(StageType) override { OnStagePanel(m_bountyData); }

  void OnBountyPanel();
  // Shows the list instead when the bounty is no longer open.
  void OnStagePanel(Row<BountyData> bounty);
  // Goes on to the party screen, or offers tickets when none is left.
  void TryStage(int stageID);

 private:
  void OnOpen() override;
  void ShowTickets();
  void UpdateAllNotices();
  void OnClickClose() { OnBackPressed(); }
  void OnClickRewardInfo() { LeadTo(UIType::kBountyReward); }

  Row<BountyData> m_bountyData;  // the one whose stages were shown last
  TaskHandle m_countdown;
  Connection m_ticketsChanged;

  Weak<Node> m_bountyPanel;
  Weak<Node> m_cards;
  Blueprint<UIBountyPanelItem> m_cardTemplate;

  Weak<Node> m_stagePanel;
  Weak<UIBountyBanner> m_banner;
  Weak<Node> m_stages;
  Blueprint<UIBountyStageItem> m_stageTemplate;

  Weak<UIBountyTickets> m_tickets;
  Weak<Label> m_remainTimeText;
  Weak<UICurrency> m_currency;
};

}  // namespace game
