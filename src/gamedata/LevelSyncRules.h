#pragma once

#include <cstddef>
#include <cstdint>

#include "gamedata/tables/GameConstantsData.h"

namespace game {

// The strongest characters, who set the level of the level-sync centre.
constexpr std::size_t kSyncLeaderCount = 5;
// The level that all of them need to unlock the resonance, and at which it begins.
constexpr std::int32_t kFirstResonanceLevel = 260;
// The resonance grows only once the player owns so many kinds of myth characters. Each kind then raises its cap.
constexpr std::int32_t kLeastMythKinds = 5;
constexpr std::int32_t kLevelsPerMythKind = 5;

constexpr std::int32_t ResonanceCapFor(std::int32_t mythKinds) {
  return mythKinds < kLeastMythKinds ? 0 : kFirstResonanceLevel + kLevelsPerMythKind * mythKinds;
}

// The price of the next slot of the level-sync centre, in cash or in sync cards. `count` is the number of slots that
// were paid for in the same way before.
inline std::int32_t SyncSlotPrice(const GameConstantsData& constants, std::int32_t count, bool isCash) {
  const std::int32_t steps = (count + 1) / 3 + 1;
  return isCash ? constants.SyncCenterSlotPriceDiamond * (steps + 1) : constants.SyncCenterSlotPriceCard * steps;
}

}  // namespace game
