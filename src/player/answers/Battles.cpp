/*
 * Books victories, idle rewards, account levels and bounty tickets on the player's state. Rewards
 * for new account levels are first stored in LevelUpRewards; RaiseAccountLevel() then counts them
 * to raise the level, and GiveLevelUpRewards() hands them out and empties the list, so the two
 * must run in that order. Prices that rise with use are looked up by the player's own counters,
 * which makes the moment of each increment matter.
 */
#include "player/answers/Battles.h"

#include <cstddef>
#include <utility>

#include "core/TimeUtility.h"
#include "gamedata/Data.h"
#include "gamedata/tables/AccountLevelData.h"
#include "gamedata/tables/AutoBattleQuickPriceData.h"
#include "gamedata/tables/GameConstantsData.h"
#include "gamedata/tables/StageInfoData.h"
#include "model/QuickReward.h"
#include "player/ClientDataManager.h"
#include "player/LocalChanges.h"
#include "player/StageManager.h"
#include "player/answers/Pay.h"
#include "protocol/battle/Bounty.h"
#include "protocol/core/Records.h"
#include "protocol/growth/AD.h"

namespace game {

using protocol::ADType;
using protocol::RewardResultInfo;

namespace {

// Counts a quick reward of the day and pays it.
void PayQuickReward() {
  // A reference, so the refresh and the increment below change the player's own record. The
  // refresh comes first, so that this use is added to the refreshed count.
  protocol::CountInfo& uses = *EditPlayer().AutoBattleQuickCountInfo;
  RefreshDailyResetCountInfo(uses);
  ++uses.Count;
  uses.LastCheckTime = TimeUtility::ServerBaseUtcNow();
  // The count already includes this use: the third one asks for the payment of use 3 and, if it
  // has a price, reads row 3.
  const QuickPayment payment = PaymentOfQuickUse(uses.Count, Player().IsAdViewable(ADType::FastAutoBattle));
  if (payment == QuickPayment::kAdvert) EditPlayer().IncreaseADCountInfo(ADType::FastAutoBattle);
  if (payment != QuickPayment::kPrice) return;
  const auto price = Data().AutoBattleQuickPriceDataStorage()->GetAutoBattleQuickPriceData(uses.Count);
  if (price) Pay({price->PriceIndex, price->PriceAmount});
}

}  // namespace

// The client counts the stage as cleared by itself; the next login says the same.
void ApplyChapterFinish(const List<Ref<RewardResultInfo>>& levelUpRewards) {
  // Moves on from the last cleared stage, not from the stage just played; 0 means that there is no
  // next one, and the progress stays.
  const int next = Data().StageInfoDataStorage()->GetNextStageID(Player().LastClearedStage);
  if (next != 0) EditPlayer().LastClearedStage = next;
  EditPlayer().UpdateCurrentStageInofs();
  EditPlayer().LevelUpRewards = levelUpRewards;
}

// Reads the stage from the StageManager, which must still hold the bounty that was won.
void ApplyBountyFinish() {
  --EditPlayer().BountyInfo->Ticket;
  EditPlayer().ClearBountyStage(Stage().SubTypeID, Stage().StageID);
}

// After an arena match and a guild hunt the currencies on the screen follow at once, otherwise when the result closes.
void GiveBattleReward(const Ref<RewardResultInfo>& reward) {
  const bool isAtOnce = Stage().StageType == StageType::kArena || Stage().StageType == StageType::kGuildHunt;
  isAtOnce ? GiveAtOnce(reward) : GiveWithPopup(reward);
}

void ApplyChapterAutoBattleReward(bool isQuick, const Ref<RewardResultInfo>& reward,
                                  const List<Ref<RewardResultInfo>>& levelUpRewards) {
  if (isQuick) PayQuickReward();  // first, or the currency bar would show the reward before its popup
  GiveWithPopup(reward);
  EditPlayer().LevelUpRewards = levelUpRewards;
}

void EmptyIdleBox() { EditPlayer().LastAutoBattleRewardClaimTime = TimeUtility::ServerBaseUtcNow(); }

// Raises one level per waiting reward. From level 10 with two rewards it adds up the needs of rows
// 10 and 11, ends at level 12 and pays the experience in one sum. A level without a row is still
// gained but adds no cost.
void RaiseAccountLevel() {
  int experience = 0;
  for (std::size_t levels = Player().LevelUpRewards.size(); levels > 0; --levels) {
    const auto row = Data().AccountLevelDataStorage()->GetAccountLevelData(EditPlayer().Level++);
    if (row) experience += row->NextAccountLevelExp;
  }
  Pay({ItemID::AccountEXP, experience});
}

void GiveLevelUpRewards() {
  // The list is emptied before anything is given, so a second call finds nothing to give.
  const auto rewards = std::exchange(EditPlayer().LevelUpRewards, {});
  for (const auto& reward : rewards) GiveWithPopup(reward);
}

std::optional<int> NextBountyTicketPrice() {
  const auto& prices = Player().GameConstants().BountyPrice;
  // The number bought so far is the index of the next price: with prices 50 and 100 and one ticket
  // bought the next costs 100, and after two there is none.
  const auto bought = static_cast<std::size_t>(Player().BountyInfo->TicketBuyCount);
  if (bought >= prices.size()) return std::nullopt;
  return prices[bought];
}

// An advert adds a single ticket and leaves the bought count alone, so it does not raise the next
// price. A purchase sets the tickets to the daily number instead of adding to them.
void ApplyBuyBountyTicket(bool isAD) {
  protocol::BountyInfo& bounty = *EditPlayer().BountyInfo;
  if (isAD) {
    ++bounty.Ticket;
    return EditPlayer().IncreaseADCountInfo(ADType::BountyCount);
  }
  // Must be read before TicketBuyCount grows, or the price of the following purchase would be
  // charged.
  const auto price = NextBountyTicketPrice();
  bounty.Ticket = Player().GameConstants().BountyDailyEntry;
  ++bounty.TicketBuyCount;
  if (price) Pay({ItemID::Cash, *price});
}

void ApplySubCampaignClaimStarCollectReward(int chapterID, int rewardTier, const Ref<RewardResultInfo>& reward) {
  GiveWithPopup(reward);
  EditPlayer().SetSubCampaignClaimStarCollect(chapterID, rewardTier);
}

}  // namespace game
