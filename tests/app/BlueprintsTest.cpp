#include <gtest/gtest.h>

#include <filesystem>

#include "engine/Blueprint.h"

namespace {

// Each look against its class: a renamed field or handler is found here, not by a player.
TEST(Blueprints, AllFitTheirClasses) {
  for (const char* floor : {"ui", "battleview", "features", "app"}) {
    const auto folder = std::filesystem::path(SOURCE_FOLDER) / "src" / floor;
    if (std::filesystem::exists(folder)) engine::AddBlueprintFolder(folder);
  }
  for (const char* art : {"characters", "effects"}) {
    engine::AddBlueprintFolder(std::filesystem::path(SOURCE_FOLDER) / "content" / art);
  }
  for (const std::string& name : engine::BlueprintNames()) EXPECT_EQ(engine::CheckBlueprint(name), "");
}

}  // namespace
