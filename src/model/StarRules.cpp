/*
 * Turns the number of surviving fighters into stars by comparing it with a list of thresholds, and
 * lists the reward package for each star.
 */
#include "model/StarRules.h"

#include <algorithm>

#include "gamedata/tables/GameConstantsData.h"
#include "gamedata/tables/StageInfoData.h"

namespace game {

int StarsFor(const GameConstantsData& constants, int survivors) {
  int stars = 0;
  int place = 0;
  for (const int threshold : constants.SubCampaignCharacterSurvive) {
    ++place;
    // Stars are the place of the last threshold reached, not a count of those met: with 1, 3 and
    // 5, four survivors get 2.
    if (survivors >= threshold) stars = place;
  }
  return stars;
}

int StarsOfBattle(const GameConstantsData& constants, const protocol::PlayLogInfo& log) {
  // A log without the player's side earns no stars.
  if (!log.Player) return 0;
  const auto isAlive = [](const auto& fighter) { return !fighter->IsDead; };
  return StarsFor(constants, static_cast<int>(std::ranges::count_if(log.Player->GameCharacterLogInfoList, isAlive)));
}

std::array<int, kStarMax> StarPackagesOf(const StageInfoData& stage) {
  return {stage.ClearRewardIndex, stage.ClearRewardIndex2, stage.ClearRewardIndex3};
}

}  // namespace game
