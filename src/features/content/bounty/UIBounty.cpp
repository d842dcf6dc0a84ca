/*
 * Switches one screen between the list of bounties and the stages of a chosen one. OnOpen starts
 * with the list, a card leads to OnStagePanel, and a stage row leads to TryStage, which closes the
 * screen and opens the party route. Both panels end in ShowTickets, which refreshes the tickets
 * and starts the countdown to the daily reset.
 */
#include "features/content/bounty/UIBounty.h"

#include "features/content/bounty/Bounties.h"
#include "gamedata/Data.h"
#include "player/ClientDataManager.h"
#include "player/LocalChanges.h"
#include "player/StageManager.h"
#include "protocol/battle/Bounty.h"
#include "ui/frame/SubMenus.h"
#include "ui/routes/BattleRoutes.h"
#include "ui/widgets/UINoticeBase.h"
#include "ui/widgets/UIRemainTimeText.h"

namespace game {
namespace {

const RegisterClass<UIBounty> kClass;

}  // namespace

void UIBounty::Bind(Binder& b) {
  b("m_bountyPanel", m_bountyPanel)("m_cards", m_cards)("m_cardTemplate", m_cardTemplate);
  b("m_stagePanel", m_stagePanel)("m_banner", m_banner)("m_stages", m_stages)("m_stageTemplate", m_stageTemplate);
  b("m_tickets", m_tickets)("m_remainTimeText", m_remainTimeText)("m_currency", m_currency);
  b.On("OnClickClose", &UIBounty::OnClickClose).On("OnClickRewardInfo", &UIBounty::OnClickRewardInfo);
}

void UIBounty::Initialize() {
  m_currency->SetInfo({ItemID::Gold, ItemID::Cash});
  // UpdateTicketCount raises this signal, so the notices below the cards are refreshed each time
  // the count is shown anew.
  m_ticketsChanged = m_tickets->Changed.Connect([this] { UpdateAllNotices(); });
}

void UIBounty::OnOpen() {
  LeaveContentsHub();
  OnBountyPanel();
}

bool UIBounty::OnBackPressed() {
  if (!IsActive()) return false;
  Accept();
  // Back leads from the stages to the list first, and only from the list to the contents hub.
  m_stagePanel->IsActive() ? OnBountyPanel() : ReturnToContentsHub(*this);
  return true;
}

void UIBounty::OnBountyPanel() {
  m_stagePanel->Hide();
  m_bountyPanel->Show();
  ShowRows(*m_cards, m_cardTemplate, Data().BountyDataStorage()->BountyDataDict(),
           [](UIBountyPanelItem& card, const auto& row) { card.SetInfo(&row.second); });
  ShowTickets();
}

void UIBounty::OnStagePanel(Row<BountyData> bounty) {
  // The null test must come first, because IsOpenToday needs a row to read.
  if (!bounty || !IsOpenToday(*bounty)) return OnBountyPanel();
  m_bountyData = bounty;
  m_bountyPanel->Hide();
  m_stagePanel->Show();
  m_banner->SetInfo(*bounty);
  int index = 0;
  ShowRows(*m_stages, m_stageTemplate, bounty->LevelStages,
           [&](UIBountyStageItem& row, int stageID) { row.SetInfo(bounty->ID, index++, stageID); });
  ShowTickets();
}

void UIBounty::ShowTickets() {
  RefreshBountyInfoCount();
  m_tickets->UpdateTicketCount();
  // At the reset the visible panel is built anew, which calls ShowTickets again and so starts the
  // next countdown. Stages of a bounty that closed at that moment give way to the list.
  const auto onNewDay = [this] { m_stagePanel->IsActive() ? OnStagePanel(m_bountyData) : OnBountyPanel(); };
  m_countdown.Stop();
  m_countdown =
      Start(UIRemainTimeText::UpdateRemainTime(UIRemainTimeText::DailyResetTime(), m_remainTimeText, onNewDay));
}

void UIBounty::UpdateAllNotices() {
  for (UINoticeBase* notice : m_cards->GetAllBelow<UINoticeBase>()) notice->UpdateAllNotices();
}

void UIBounty::TryStage(int stageID) {
  // The bounty may have closed while its stages were shown.
  if (!IsOpenToday(*m_bountyData)) {
    RefuseSaying(ClosedTodayText(*m_bountyData));
    return OnBountyPanel();
  }
  // A new day may have renewed the tickets since they were last shown, so the count is refreshed
  // before it is tested.
  RefreshBountyInfoCount();
  if (Player().BountyInfo->Ticket <= 0) return m_tickets->OnClickBuyTicket();
  Accept();
  Close();
  // The chosen bounty stays in m_bountyData after Close, because OnStageEnd uses it to show the
  // same stages again.
  Stage().SetCurrentStage(StageType::kBounty, stageID, m_bountyData->ID, /*setBG=*/true);
  Ui().Open(PartyRoute{.Deck = protocol::DeckType::Bounty, .ReturnTo = kType});
}

}  // namespace game
