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
#include "player/StageManager.h"
#include "protocol/battle/Bounty.h"
#include "protocol/core/Records.h"
#include "protocol/growth/AD.h"

namespace game {

using protocol::ADType;
using protocol::RewardResultInfo;

// The client counts the stage as cleared by itself; the next login says the same.
void ApplyChapterFinish(const List<Ref<RewardResultInfo>>& levelUpRewards) {
  const int next = Data().StageInfoDataStorage()->GetNextStageID(Player().LastClearedStage);
  if (next != 0) Player().LastClearedStage = next;
  Player().UpdateCurrentStageInofs();
  Player().LevelUpRewards = levelUpRewards;
}

void ApplyBountyFinish() {
  --Player().BountyInfo->Ticket;
  Player().ClearBountyStage(Stage().SubTypeID, Stage().StageID);
}

void ApplyChapterAutoBattleReward(const Ref<RewardResultInfo>& reward,
                                  const List<Ref<RewardResultInfo>>& levelUpRewards) {
  Player().GiveReward(reward, false, true);
  Player().LevelUpRewards = levelUpRewards;
}

void ApplyQuickUse(const Row<AutoBattleQuickPriceData>& price) {
  protocol::CountInfo& uses = *Player().AutoBattleQuickCountInfo;
  ++uses.Count;
  uses.LastCheckTime = TimeUtility::ServerBaseUtcNow();
  if (price) return Player().DecreaseItem(price->PriceIndex, price->PriceAmount, true);
  if (uses.Count == kQuickUseForAdvert) Player().IncreaseADCountInfo(ADType::FastAutoBattle);
}

void EmptyIdleBox() { Player().LastAutoBattleRewardClaimTime = TimeUtility::ServerBaseUtcNow(); }

void RaiseAccountLevel() {
  int experience = 0;
  for (std::size_t levels = Player().LevelUpRewards.size(); levels > 0; --levels) {
    const auto row = Data().AccountLevelDataStorage()->GetAccountLevelData(Player().Level++);
    if (row) experience += row->NextAccountLevelExp;
  }
  Player().DecreaseItem(ItemID::AccountEXP, experience, true);
}

void GiveLevelUpRewards() {
  for (const auto& reward : std::exchange(Player().LevelUpRewards, {})) Player().GiveReward(reward, false, true);
}

std::optional<int> NextBountyTicketPrice() {
  const auto& prices = Player().GameConstants().BountyPrice;
  const auto bought = static_cast<std::size_t>(Player().BountyInfo->TicketBuyCount);
  if (bought >= prices.size()) return std::nullopt;
  return prices[bought];
}

void ApplyBuyBountyTicket(bool isAD) {
  protocol::BountyInfo& bounty = *Player().BountyInfo;
  if (isAD) {
    ++bounty.Ticket;
    return Player().IncreaseADCountInfo(ADType::BountyCount);
  }
  const auto price = NextBountyTicketPrice();
  bounty.Ticket = Player().GameConstants().BountyDailyEntry;
  ++bounty.TicketBuyCount;
  if (price) Player().DecreaseItem(ItemID::Cash, *price, true);
}

void ApplySubCampaignClaimStarCollectReward(int chapterID, int rewardTier, const Ref<RewardResultInfo>& reward) {
  Player().GiveReward(reward, false, true);
  Player().SetSubCampaignClaimStarCollect(chapterID, rewardTier);
}

}  // namespace game
