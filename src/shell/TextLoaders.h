#pragma once

#include <string>
#include <string_view>

#include "core/List.h"
#include "gamedata/LogicDataManager.h"

namespace game {

// Design data out of the files packaged with the game: the texts of the first screens, and all of it for tools.
class TextResourcesLoader : public LogicDataTextLoader {
 public:
  std::string LoadTextAsset(std::string_view name) override;
  List<std::string> LoadRecordSets(const TableSource& table) override;
};

// Design data out of the downloaded bundles.
class TextAssetBundleLoader : public LogicDataTextLoader {
 public:
  std::string LoadTextAsset(std::string_view name) override;
  List<std::string> LoadRecordSets(const TableSource& table) override;
};

}  // namespace game
