#pragma once

#include <optional>

#include "core/List.h"
#include "core/Ref.h"
#include "core/Row.h"

namespace protocol {
struct RewardResultInfo;
}

// What the answers to the requests in net/api/Battles.cpp change in the player's state.
namespace game {

struct AutoBattleQuickPriceData;

// --- After a victory. The screen that shows a battle's reward gives it.
void ApplyChapterFinish(const List<Ref<protocol::RewardResultInfo>>& levelUpRewards);
void ApplyBountyFinish();

// --- Idle rewards
void ApplyChapterAutoBattleReward(const Ref<protocol::RewardResultInfo>& reward,
                                  const List<Ref<protocol::RewardResultInfo>>& levelUpRewards);
// Counts a quick reward of the day and takes its price, which is empty for the free one and the one for an advert.
void ApplyQuickUse(const Row<AutoBattleQuickPriceData>& price);
// The box of idle rewards fills anew from now on.
void EmptyIdleBox();

// --- The account's new levels, which wait in Player().LevelUpRewards. They count when their screen opens, and it gives
// their rewards when it closes.
void RaiseAccountLevel();
void GiveLevelUpRewards();

// --- Bounties and side stories
// What the day's next tickets cost in cash; empty when no more are sold today.
std::optional<int> NextBountyTicketPrice();
void ApplyBuyBountyTicket(bool isAD);
void ApplySubCampaignClaimStarCollectReward(int chapterID, int rewardTier,
                                            const Ref<protocol::RewardResultInfo>& reward);

}  // namespace game
