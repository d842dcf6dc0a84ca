#include "shell/TextLoaders.h"

#include "core/Error.h"
#include "engine/base/Resources.h"
#include "shell/AssetBundleDownLoader.h"

namespace game {

std::string TextResourcesLoader::LoadTextAsset(std::string_view name) {
  const std::string file = std::string(LogicDataManager::kDatabasePath) + std::string(name) + ".xml";
  auto text = engine::Resources::Read(file);
  if (!text) throw DataError("the game comes without " + file);
  return std::move(*text);
}

List<std::string> TextResourcesLoader::LoadRecordSets(const TableSource& table) { return {LoadTextAsset(table.File)}; }

std::string TextAssetBundleLoader::LoadTextAsset(std::string_view name) {
  const engine::Asset text = AssetBundleDownLoader::Instance()->GetAsset("logicdata", name);
  if (!text) throw DataError("the downloaded data has no " + std::string(name));
  return *text;
}

List<std::string> TextAssetBundleLoader::LoadRecordSets(const TableSource& table) {
  const auto& loader = *AssetBundleDownLoader::Instance();
  if (!loader.IsLoaded(table.Bundle)) throw DataError("the bundle " + std::string(table.Bundle) + " is not loaded");
  List<std::string> texts;
  for (const engine::Asset& asset : loader.GetAssets(table.Bundle)) texts.push_back(*asset);
  return texts;
}

}  // namespace game
