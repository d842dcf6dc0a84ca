#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "gamedata/LogicDataManager.h"
#include "gamedata/TextFileDataLoader.h"

namespace game::battle {

// The tables that a battle reads, from a folder of property lists; all others are loaded empty. For programs that need
// nothing else of the design data.
class BattleTableLoader : public TextFileDataLoader {
 public:
  using TextFileDataLoader::TextFileDataLoader;
  std::string LoadTextAsset(std::string_view name) override;
};

// Throws DataError when a table is missing or broken.
std::unique_ptr<LogicDataManager> LoadBattleTables(const std::string& folder);

}  // namespace game::battle
