/*
 * Supplies design data as text from three sources: packaged resources, the bundles held by
 * AssetBundleDownLoader, and packed bundles in the build folder. In each loader LoadTextAsset
 * gives one named text and LoadRecordSets gives the texts of a table. Both bundle loaders look for
 * single texts in the common bundle and for tables in the bundle that the table names. A text or
 * bundle that cannot be found raises DataError.
 */
#include "shell/TextLoaders.h"

#include <algorithm>
#include <filesystem>

#include "core/Error.h"
#include "core/Folders.h"
#include "core/Numbers.h"
#include "engine/base/Files.h"
#include "engine/base/Resources.h"
#include "shell/AssetBundleDownLoader.h"

namespace game {
namespace {

constexpr std::string_view kCommonBundle = "logicdata";  // the texts, and all tables without a bundle of their own

// A build folder keeps the bundles of earlier content versions too; this is the folder of the highest one.
std::filesystem::path GetLocalAssetBundlePathByPlatform() {
  constexpr std::string_view kStart = "AssetBundle_";
  int newest = 0;
  // With an error code, a folder that cannot be opened gives an empty loop instead of an
  // exception; `newest` then stays 0.
  std::error_code error;
  for (const auto& entry : std::filesystem::directory_iterator(BundleFolder(), error)) {
    const std::string name = entry.path().filename();
    // Compared as numbers, so that "AssetBundle_10" wins over "AssetBundle_9". An ending that is
    // not a number counts as 0.
    if (name.starts_with(kStart)) newest = std::max(newest, ParseInt(name.substr(kStart.size())).value_or(0));
  }
  return BundleFolder() / (std::string(kStart) + std::to_string(newest)) / AssetBundleDownLoader::GetPlatformName();
}

}  // namespace

std::string TextResourcesLoader::LoadTextAsset(std::string_view name) {
  const std::string file = std::string(LogicDataManager::kDatabasePath) + std::string(name) + ".xml";
  auto text = engine::Resources::Read(file);
  if (!text) throw DataError("the game comes without " + file);
  return std::move(*text);
}

// A packaged table is one file, so the list has one text; the bundle loaders give one for each
// asset.
List<std::string> TextResourcesLoader::LoadRecordSets(const TableSource& table) { return {LoadTextAsset(table.File)}; }

std::string TextAssetBundleLoader::LoadTextAsset(std::string_view name) {
  const engine::Asset text = AssetBundleDownLoader::Instance()->GetAsset(kCommonBundle, name);
  if (!text) throw DataError("the downloaded data has no " + std::string(name));
  return *text;
}

List<std::string> TextAssetBundleLoader::LoadRecordSets(const TableSource& table) {
  const auto& loader = *AssetBundleDownLoader::Instance();
  // Checked first, so that a bundle not loaded is an error, while a loaded one without assets
  // gives an empty list.
  if (!loader.IsLoaded(table.Bundle)) throw DataError("the bundle " + std::string(table.Bundle) + " is not loaded");
  List<std::string> texts;
  for (const engine::Asset& asset : loader.GetAssets(table.Bundle)) texts.push_back(*asset);
  return texts;
}

std::string LocalBundleLoader::LoadTextAsset(std::string_view name) {
  const engine::Asset text = Open(kCommonBundle).Find(name);
  if (!text) throw DataError("the packed data has no " + std::string(name));
  return *text;
}

List<std::string> LocalBundleLoader::LoadRecordSets(const TableSource& table) {
  List<std::string> texts;
  for (const auto& [name, asset] : Open(table.Bundle).Assets()) texts.push_back(*asset);
  return texts;
}

const engine::Bundle& LocalBundleLoader::Open(std::string_view name) {
  if (const auto* known = m_bundles.Find(name)) return **known;
  const std::filesystem::path file = GetLocalAssetBundlePathByPlatform() / name;
  const auto bundle = engine::Bundle::Open(engine::ReadFile(file).value_or(""));
  if (!bundle) throw DataError("the bundle " + file.string() + " is missing or damaged");
  // The map's Ref keeps the bundle after the local one is gone, so the reference returned stays
  // usable, and later calls skip the file.
  m_bundles.Add(std::string(name), bundle);
  return *bundle;
}

}  // namespace game
