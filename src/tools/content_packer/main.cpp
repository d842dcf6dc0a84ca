// content_packer DESIGN_DATA FOLDER: packs the property lists of DESIGN_DATA into the bundles that the game downloads,
// with their list. A bundle's hash changes only with its own files, so that players load again what is new.
#include <cstdio>
#include <exception>
#include <filesystem>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "core/Error.h"
#include "engine/base/Archive.h"
#include "engine/base/Encoding.h"
#include "engine/base/Files.h"
#include "gamedata/TextFileDataLoader.h"

namespace {

using Files = std::vector<std::pair<std::string, std::string>>;

constexpr auto kPlatform = "Android";        // names the list of bundles
constexpr auto kCommonBundle = "logicdata";  // all tables without a bundle of their own, and the texts

std::set<std::string> TextsOfAllLanguages(const std::string& designData) {
  std::set<std::string> names;
  for (const auto& file : std::filesystem::directory_iterator(designData)) {
    if (file.path().filename().string().starts_with("StringBag_")) names.insert(file.path().stem());
  }
  return names;
}

// In the order in which a login reads them.
game::OrderedMap<std::string, Files> Collect(const std::string& designData) {
  game::TextFileDataLoader loader(designData);
  game::OrderedMap<std::string, Files> bundles;
  const auto add = [&](const std::string& bundle, const std::string& name) {
    bundles[bundle].emplace_back(name, loader.LoadTextAsset(name));
  };
  for (const std::string& name : TextsOfAllLanguages(designData)) add(kCommonBundle, name);
  for (const auto& step : game::LogicDataManager::Create().LoadSteps()) {
    const std::string_view bundle = step.Source.Bundle;
    add(bundle.empty() ? kCommonBundle : std::string(bundle), std::string(step.Source.File));
  }
  return bundles;
}

void Write(const std::filesystem::path& file, const std::string& bytes) {
  if (!engine::WriteFile(file, bytes)) throw game::DataError("cannot write " + file.string());
}

void Pack(const std::string& designData, const std::filesystem::path& folder) {
  std::string list;
  for (const auto& [name, files] : Collect(designData)) {
    const std::string bytes = engine::MakeArchive(files);
    Write(folder / name, bytes);
    list += "<key>" + name + "</key><string>" + engine::HashOf(bytes) + "</string>\n";
  }
  const std::string manifest = "<plist version=\"1.0\"><dict>\n" + list + "</dict></plist>\n";
  Write(folder / kPlatform, engine::MakeArchive({{"AssetBundleManifest", manifest}}));
}

}  // namespace

int main(int argc, char** argv) {
  if (argc != 3) {
    std::fputs("usage: content_packer DESIGN_DATA FOLDER\n", stderr);
    return 2;
  }
  try {
    Pack(argv[1], std::filesystem::path(argv[2]) / kPlatform);
  } catch (const std::exception& error) {
    std::fprintf(stderr, "content_packer: %s\n", error.what());
    return 1;
  }
  return 0;
}
