#pragma once

#include <memory>
#include <string>

#include "gamedata/LogicDataManager.h"

namespace game::battle {

// The tables that a battle reads, from a folder of property lists. Throws DataError when one is missing or broken.
std::unique_ptr<LogicDataManager> LoadBattleTables(const std::string& folder);

}  // namespace game::battle
