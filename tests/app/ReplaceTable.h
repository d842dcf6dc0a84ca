#pragma once

#include <string>
#include <string_view>

#include "gamedata/LogicDataManager.h"
#include "support/DesignData.h"

namespace game {

// Replaces one table of a running game, on the client alone.
inline void ReplaceTable(std::string_view name, std::string_view lines) {
  struct Loader : LogicDataTextLoader {
    std::string LoadTextAsset(std::string_view) override { return Text; }
    List<std::string> LoadRecordSets(const TableSource&) override { return {}; }
    std::string Text;
  } loader;
  loader.Text = DesignData::PropertyList(lines);
  for (const auto& step : LogicDataManager::Instance()->LoadSteps()) {
    if (step.Source.File == name) step.Run(loader, LoadedFrom::kPropertyList);
  }
}

}  // namespace game
