#pragma once

#include <cstdint>

#include "core/OrderedMap.h"
#include "model/IdleRewards.h"
#include "standin/server/Turn.h"

namespace game::server {

// What the idle battle earns in so many minutes at the player's stage, item by item, with what the farm adds.
inline OrderedMap<std::int32_t, std::int64_t> IdleRewards(const Turn& turn, std::int64_t minutes) {
  return game::IdleRewards(turn.Data, turn.Player.LastClearedStage, turn.Player.FacilityList, minutes);
}

}  // namespace game::server
