/*
 * Shows the tiers of one pass and sends the claims for them. OnPanel stores the pass ID first,
 * because the header, the rows, the scrolling and the claims all read it. A claim from a row, the
 * repeat row or the button for all rewards goes through Claim, whose answer redraws the rows and
 * then tells the owner through Received.
 */
#include "features/rewards/passes/UIPremiumPassPanel.h"

#include "core/Format.h"
#include "core/TimeUtility.h"
#include "features/rewards/passes/UIRepeatLastPassItem.h"
#include "gamedata/Data.h"
#include "gamedata/tables/GameConstantsData.h"
#include "net/api/HalvenorNetworkManager.h"
#include "net/client/ErrorPolicy.h"
#include "player/ClientDataManager.h"
#include "player/PassManager.h"
#include "ui/routes/RewardRoutes.h"
#include "ui/widgets/UIRemainTimeText.h"

namespace game {
namespace {

const RegisterClass<UIPremiumPassPanel> kClass;

using protocol::PassRewardType;

// The chapter that is being played, the floors that were climbed, or the number of the last tier that was reached.
int HeaderNumberOf(int passID) {
  // The first tier's gauge type stands for the whole pass, so a pass needs at least one tier.
  switch (TiersOf(passID)[0]->passGaugeType) {
    case PassGuageType::kChapter: return Player().CurrentChapter;
    case PassGuageType::kInfintieDungeon: return GaugeOf(passID);
    default: return PassManager::Instance()->CurrentPassIndexDict.At(passID);
  }
}

}  // namespace

void UIPremiumPassPanel::Bind(Binder& b) {
  b("m_textIcon", m_textIcon)("m_repeatInfo", m_repeatInfo)("m_textPoints", m_textPoints);
  b("m_textRemainTime", m_textRemainTime)("m_scroll", m_scroll)("m_rows", m_rows)("m_rowTemplate", m_rowTemplate);
  b("m_lastItem", m_lastItem)("m_receiveAllOn", m_receiveAllOn)("m_receiveAllOff", m_receiveAllOff);
  b.On("OnClickReceive", &UIPremiumPassPanel::OnClickReceive);
}

void UIPremiumPassPanel::OnPanel(int passID) {
  m_passID = passID;
  ShowHeader();
  UpdateRows();
  ScrollToCurrentTier();
}

void UIPremiumPassPanel::ShowHeader() {
  const bool isRepeatPass = PassManager::Instance()->IsRepeatPass(m_passID);
  m_textIcon->SetText(Format("{0:N0}", HeaderNumberOf(m_passID)));
  m_textPoints->SetText(Format("{0:N0}", GaugeOf(m_passID)));
  m_repeatInfo->SetActive(isRepeatPass);
  // The panel is reused for other passes, so a countdown from the one shown before must end first.
  // Otherwise it would go on writing to the same label.
  m_countdown.Stop();
  if (isRepeatPass) StartCountdown();
}

// Only a new login brings the passes of the new month.
void UIPremiumPassPanel::StartCountdown() {
  const int hour = Player().GameConstants().DailyRefreshTime;
  // The reset falls on day 1 of the next month, at the daily refresh hour, reckoned from the
  // server's clock.
  const DateTime reset = TimeUtility::CalculateNextMonthDayResetTime(TimeUtility::ServerBaseUtcNow(), 1, hour);
  m_countdown = Start(UIRemainTimeText::UpdateRemainTime(reset, m_textRemainTime, ErrorPolicy::ResetRefreshDailyTime));
}

void UIPremiumPassPanel::UpdateRows() {
  int index = 0;
  ShowRows(*m_rows, m_rowTemplate, TiersOf(m_passID), [&](UIPassItem& row, Row<PassData> tier) {
    // The index follows the order of the rows, which must be that of TiersOf, since MarkerOf finds
    // the next tier by it.
    row.Setup(*tier, index++);
    row.Claimed = [this](int tierID, PassRewardType type) { Claim(tierID, type); };
  });
  const Row<PassData> repeatRow = FindIn(Data().PassDataStorage()->RepeatPassDict(), m_passID);
  m_lastItem->SetActive(repeatRow != nullptr);
  // The ID is copied into the handler, which runs long after repeatRow has gone out of scope.
  if (repeatRow) m_lastItem->Setup(*repeatRow, [this, id = repeatRow->ID] { Claim(id, PassRewardType::kPremium); });
  // The repeat reward is asked for separately, so that it alone can light the button.
  const bool hasReward =
      PassManager::UpdatePassGetItem(m_passID) || PassManager::Instance()->IsRepeatRewardReady(m_passID);
  ShowTwin(m_receiveAllOn, m_receiveAllOff, hasReward);
}

void UIPremiumPassPanel::ScrollToCurrentTier() {
  const auto& tiers = TiersOf(m_passID);
  const auto reached = std::ranges::count_if(tiers, [](Row<PassData> tier) { return IsReached(*tier); });
  // The rows were only just filled, so the layout must be brought up to date before a position in
  // it means anything.
  m_scroll->GetNode().LayoutNow();
  // Position 1 is the first tier and 0 the last. With 6 of 11 tiers reached, the share is 5 of 10
  // and the position 0.5.
  m_scroll->SetVerticalPosition(1 - Share(reached - 1, std::ssize(tiers) - 1));
}

// --- Claims

void UIPremiumPassPanel::OnClickReceive() {
  constexpr int kAllTiers = 0;
  Claim(kAllTiers, PassRewardType::kAll);
}

void UIPremiumPassPanel::Claim(int id, PassRewardType type) {
  Accept();
  const auto onReward = [this, type](const RewardResult& reward) {
    // The rows come first and the scroll position is left alone, so the player stays at the tier
    // just claimed. Only a claim of everything opens the reward popup.
    UpdateRows();
    Received();
    if (type == PassRewardType::kAll) Ui().Open(RewardRoute{reward});
  };
  Api().SendPassRewardRequest(m_passID, id, type, Alive(this, onReward));
}

}  // namespace game
