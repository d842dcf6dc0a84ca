#pragma once

#include <string>
#include <string_view>

#include "gamedata/LogicDataManager.h"

namespace game {

// Reads every table from one folder of property lists, <name>.xml; a table's record set is that same file. For tools,
// tests and programs without downloaded bundles.
class TextFileDataLoader : public LogicDataTextLoader {
 public:
  explicit TextFileDataLoader(std::string folder) : m_folder(std::move(folder)) {}

  std::string LoadTextAsset(std::string_view name) override;
  List<std::string> LoadRecordSets(const TableSource& table) override { return {LoadTextAsset(table.File)}; }

 private:
  std::string m_folder;
};

}  // namespace game
