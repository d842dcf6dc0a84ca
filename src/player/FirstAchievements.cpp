/*
 * Compares a ranking's achievements with the rewards already received; two records are the same
 * when both ranking type and index agree.
 */
#include "player/FirstAchievements.h"

#include <algorithm>

#include "player/ClientDataManager.h"

namespace game {

bool IsFirstAchieveReceived(const Ref<protocol::RankingFirstAchieveInfo>& achievement) {
  return std::ranges::any_of(Player().RankingFirstAchieveRewardRecevedList, [&achievement](const auto& received) {
    return received->RankingType == achievement->RankingType && received->RankingIndex == achievement->RankingIndex;
  });
}

bool GetAbleRankingReward(protocol::RankingType rankingType) {
  // A ranking without achievements gives false, because all_of holds for an empty list.
  return !std::ranges::all_of(Player().GetRankingFirstAchieveInfo(rankingType), IsFirstAchieveReceived);
}

}  // namespace game
