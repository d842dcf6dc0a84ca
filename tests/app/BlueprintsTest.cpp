#include <gtest/gtest.h>

#include "app/Looks.h"
#include "engine/look/Blueprint.h"

namespace {

// Each look against its class: a renamed field or handler is found here, not by a player.
TEST(Blueprints, AllFitTheirClasses) {
  game::AddLooks();
  for (const std::string& name : engine::BlueprintNames()) EXPECT_EQ(engine::CheckBlueprint(name), "");
}

}  // namespace
