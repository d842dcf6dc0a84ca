#include "player/SideStoryStars.h"

#include <algorithm>

#include "gamedata/tables/GameConstantsData.h"
#include "gamedata/tables/StageInfoData.h"
#include "player/ClientDataManager.h"

namespace game {

int StarsFor(int survivors) {
  int stars = 0;
  int place = 0;
  for (const int threshold : Player().GameConstants().SubCampaignCharacterSurvive) {
    ++place;
    if (survivors >= threshold) stars = place;
  }
  return stars;
}

int StarsOfBattle(const protocol::PlayLogInfo& log) {
  const auto isAlive = [](const auto& fighter) { return !fighter->IsDead; };
  return StarsFor(static_cast<int>(std::ranges::count_if(log.Player->GameCharacterLogInfoList, isAlive)));
}

std::array<int, kStarMax> StarPackagesOf(const StageInfoData& stage) {
  return {stage.ClearRewardIndex, stage.ClearRewardIndex2, stage.ClearRewardIndex3};
}

}  // namespace game
