/*
 * Reads each table and the Korean texts both from the packed bundles and from the plain files, and
 * expects the same text from either.
 */
#include <gmock/gmock.h>

#include "core/Error.h"
#include "shell/TextLoaders.h"

using namespace game;

namespace {

// The download hands out these same bundles, which the build packs from the project's files.
TEST(LocalBundles, HoldEveryTableAndTheTextsAsTheFilesDo) {
  LocalBundleLoader bundles;
  TextResourcesLoader files;
  LogicDataManager data;
  data.LoadLogicData(bundles, LoadedFrom::kRecordSets);
  for (const auto& table : data.LoadSteps()) {
    const TableSource& source = table.Source;
    // A source without a bundle is a single text, wrapped in a list of one to compare with the
    // other loader's answer.
    const auto packed =
        source.Bundle.empty() ? List<std::string>{bundles.LoadTextAsset(source.File)} : bundles.LoadRecordSets(source);
    EXPECT_TRUE(packed == files.LoadRecordSets(source)) << source.File;
  }
  EXPECT_TRUE(bundles.LoadTextAsset("StringBag_kr") == files.LoadTextAsset("StringBag_kr"));

  // An unknown name is an error, not an empty text.
  EXPECT_THROW(bundles.LoadTextAsset("NoSuchTable"), DataError);
  EXPECT_THROW(bundles.LoadRecordSets({.File = "NoSuchTable", .Bundle = "nosuchbundle"}), DataError);
}

}  // namespace
