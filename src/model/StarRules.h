#pragma once

#include <array>

#include "protocol/battle/PlayLog.h"

// A won stage of a side story is rated with stars, by how many of the party are still standing. The screens and the
// game server both follow these rules.
namespace game {

struct GameConstantsData;
struct StageInfoData;

constexpr int kStarMax = 3;

// One star for each threshold up to the last one that so many survivors reach.
int StarsFor(const GameConstantsData& constants, int survivors);
int StarsOfBattle(const GameConstantsData& constants, const protocol::PlayLogInfo& log);
// The package that each star pays when it is first earned.
std::array<int, kStarMax> StarPackagesOf(const StageInfoData& stage);

}  // namespace game
