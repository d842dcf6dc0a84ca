#pragma once

#include <string>
#include <string_view>

#include "core/List.h"
#include "core/OrderedMap.h"
#include "core/Ref.h"
#include "engine/base/Bundle.h"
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

// Design data out of the bundles that the build has packed, for tools that run without a server.
class LocalBundleLoader : public LogicDataTextLoader {
 public:
  std::string LoadTextAsset(std::string_view name) override;
  List<std::string> LoadRecordSets(const TableSource& table) override;

 private:
  const engine::Bundle& Open(std::string_view name);

  OrderedMap<std::string, Ref<const engine::Bundle>> m_bundles;
};

}  // namespace game
