#pragma once

#include <filesystem>
#include <fstream>
#include <iterator>
#include <memory>
#include <string>

#include "gamedata/LogicDataManager.h"

namespace game::battle {

// The tables in tests/data/battle. They hold every kind of skill, buff and passive and are never tuned, so that a
// battle fought on them stays the same battle for good. A table that battles do not read is empty.
class BattleTableTexts : public LogicDataTextLoader {
 public:
  std::string LoadTextAsset(std::string_view name) override {
    const auto path = std::filesystem::path(SOURCE_FOLDER) / "tests/data/battle" / (std::string(name) + ".xml");
    std::ifstream file(path, std::ios::binary);
    if (!file) return "<plist><dict/></plist>";
    return {std::istreambuf_iterator<char>(file), {}};
  }
  List<std::string> LoadRecordSets(const TableSource& table) override { return {LoadTextAsset(table.File)}; }
};

inline std::unique_ptr<LogicDataManager> LoadBattleTables() {
  auto data = std::make_unique<LogicDataManager>();
  BattleTableTexts texts;
  data->LoadLogicData(texts);
  return data;
}

}  // namespace game::battle
