#pragma once

#include "standin/server/Turn.h"

namespace game::server {

// The player's records, with new tickets when a new day has begun.
protocol::BountyInfo& Bounties(Turn& turn);
protocol::InfiniteDungeonInfo& Towers(Turn& turn);

}  // namespace game::server
