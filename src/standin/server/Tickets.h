#pragma once

#include "gamedata/tables/StageInfoData.h"
#include "standin/server/Turn.h"

namespace game::server {

// The player's records, with new tickets when a new day has begun.
protocol::BountyInfo& Bounties(Turn& turn);
protocol::InfiniteDungeonInfo& Towers(Turn& turn);

// Whether this floor of a tower is the one to climb next.
bool IsNextFloor(const protocol::InfiniteDungeonInfo& mine, const StageInfoData& floor);

}  // namespace game::server
