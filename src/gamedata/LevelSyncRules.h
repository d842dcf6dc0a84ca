#pragma once

#include <cstdint>

#include "gamedata/tables/GameConstantsData.h"

namespace game {

// The price of the next slot of the level-sync centre, in cash or in sync cards. `count` is the number of slots that
// were paid for in the same way before.
inline std::int32_t SyncSlotPrice(const GameConstantsData& constants, std::int32_t count, bool isCash) {
  const std::int32_t steps = (count + 1) / 3 + 1;
  return isCash ? constants.SyncCenterSlotPriceDiamond * (steps + 1) : constants.SyncCenterSlotPriceCard * steps;
}

}  // namespace game
