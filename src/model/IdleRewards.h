#pragma once

#include <cstdint>

#include "core/List.h"
#include "core/OrderedMap.h"
#include "core/Ref.h"

namespace protocol {
struct FacilityInfo;
}

namespace game {

class LogicDataManager;

// What the idle battle earns in so many minutes after this stage, by item id, with what the farm's perks add.
// The game server pays by this rule and the bag's preview counts by it, so the two always agree.
OrderedMap<std::int32_t, std::int64_t> IdleRewards(const LogicDataManager& data, std::int32_t lastClearedStage,
                                                   const List<Ref<protocol::FacilityInfo>>& facilities,
                                                   std::int64_t minutes);

}  // namespace game
