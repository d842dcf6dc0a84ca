#pragma once

#include <cstdint>

#include "core/Row.h"
#include "gamedata/tables/CharacterData.h"

namespace game {

// The monster that the hunt's stage names as its boss, or else its first one. Empty for a hunt that the design data
// does not have.
Row<CharacterData> HuntBoss(std::int32_t huntID);

}  // namespace game
