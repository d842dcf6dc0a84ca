#pragma once

#include "core/Ref.h"
#include "protocol/growth/Ranking.h"

// Whoever reaches a chapter's end or a tower's floor first earns a reward for all players. Each claims it once.
namespace game {

bool IsFirstAchieveReceived(const Ref<protocol::RankingFirstAchieveInfo>& achievement);
// Whether the player can still claim a reward of this ranking.
bool GetAbleRankingReward(protocol::RankingType rankingType);

}  // namespace game
