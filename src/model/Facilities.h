#pragma once

#include <cstdint>

#include "core/List.h"
#include "core/Ref.h"
#include "core/Row.h"
#include "gamedata/tables/FacilityPerk.h"
#include "protocol/growth/Facility.h"

// The rules of the facilities that the screens and the game server share.
namespace game {

class LogicDataManager;

// Returns 0 for a facility that is not built.
std::int32_t FacilityLevelOf(const List<Ref<protocol::FacilityInfo>>& facilities, protocol::FacilityType type);

// Whether something else has to grow first: the account for the main facility, the main facility for all others. A main
// facility that is not built holds nothing back.
bool IsFacilityHeldBack(const List<Ref<protocol::FacilityInfo>>& facilities, protocol::FacilityType type,
                        std::int32_t accountLevel);

// Looks the perk up in the table of its facility. Returns an empty row when that table does not have it.
Row<FacilityPerk> FacilityPerkOf(const LogicDataManager& data, protocol::FacilityType type, std::int32_t perkType,
                                 std::int32_t level);

}  // namespace game
