#pragma once

#include <array>

#include "protocol/battle/PlayLog.h"

// A won stage of a side story is rated with stars, by how many of the party are still standing.
namespace game {

struct StageInfoData;

constexpr int kStarMax = 3;

// One star for each threshold up to the last one that so many survivors reach.
int StarsFor(int survivors);
int StarsOfBattle(const protocol::PlayLogInfo& log);
// The package that each star pays when it is first earned.
std::array<int, kStarMax> StarPackagesOf(const StageInfoData& stage);

}  // namespace game
