#pragma once

#include <optional>

#include "core/List.h"
#include "core/Ref.h"

namespace protocol {
struct RewardResultInfo;
}

// What the answers to the requests in net/api/Battles.cpp change in the player's state.
namespace game {

// --- After a victory. A battle's reward counts when its result is shown.
void ApplyChapterFinish(const List<Ref<protocol::RewardResultInfo>>& levelUpRewards);
void ApplyBountyFinish();
void GiveBattleReward(const Ref<protocol::RewardResultInfo>& reward);

// --- Idle rewards
void ApplyChapterAutoBattleReward(bool isQuick, const Ref<protocol::RewardResultInfo>& reward,
                                  const List<Ref<protocol::RewardResultInfo>>& levelUpRewards);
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
