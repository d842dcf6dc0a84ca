/*
 * Loads the battle's tables into a new manager that the caller owns; the loader ends with the
 * call.
 */
#include "battle/BattleTables.h"

#include "gamedata/TextFileDataLoader.h"

namespace game::battle {

std::unique_ptr<LogicDataManager> LoadBattleTables(const std::string& folder) {
  auto data = std::make_unique<LogicDataManager>();
  TextFileDataLoader loader(folder);
  data->LoadBattleTables(loader);
  return data;
}

}  // namespace game::battle
