#pragma once

#include "gamedata/LogicDataManager.h"

namespace game {

// The design data of the running game, for all code above it.
inline const LogicDataManager& Data() { return *LogicDataManager::Instance(); }

}  // namespace game
