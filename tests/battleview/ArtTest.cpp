// What the code relies on in the pictures of characters and effects.
#include <gtest/gtest.h>

#include <filesystem>

#include "battleview/EffectType.h"
#include "engine/FrameLoop.h"
#include "engine/Person.h"
#include "engine/animation/Animator.h"
#include "engine/base/Resources.h"
#include "engine/draw/Pictures.h"
#include "engine/look/Blueprint.h"

using namespace engine;

namespace {

// The blueprints are looked up by name, so both folders are made known before a test body runs.
class ArtTest : public ::testing::Test {
 protected:
  ArtTest() {
    for (const char* folder : {"characters", "effects"}) AddBlueprintFolder(Resources::Folder() / folder);
  }
  Person m_person;
};

constexpr const char* kStates[] = {"Idle",      "Move",    "Death",     "Disappear", "Victory",    "Knockback",
                                   "Knockdown", "StandUp", "Freezing",  "Stun",      "Appearance", "SkillReady",
                                   "Attack",    "Skill",   "MainSkill", "Sit",       "Beaten"};

// Names without extension, in no certain order, from the folder itself and not from those below
// it. A missing folder throws, which fails the test.
std::vector<std::string> FilesOf(const char* folder) {
  std::vector<std::string> names;
  for (const auto& file : std::filesystem::directory_iterator(Resources::Folder() / folder)) {
    const std::string name = file.path().stem();
    if (file.path().extension() == ".xml" && name != "styles") names.push_back(name);
  }
  return names;
}

TEST_F(ArtTest, EveryCharacterMovesAndHasItsPortraits) {
  for (const std::string& name : FilesOf("characters")) {
    // Stops at the first broken blueprint, since the next line builds it; what is missing further
    // down is collected with EXPECT, so one run names all of it.
    ASSERT_EQ(CheckBlueprint(name), "");
    const auto animator = AnyBlueprint::Load(name).Build(Frames().Root()).Get<Animator>();
    if (!animator || animator->Has("Destroy")) continue;  // a frame, or a thing
    for (const char* state : kStates) EXPECT_TRUE(animator->Has(state)) << name << ' ' << state;
    for (const char* kind : {"Profile/", "Portrait/", "Cutscene/"}) {
      EXPECT_TRUE(HasPicture(std::string("CharacterSprites/") + kind + name)) << name;
    }
  }
}

TEST_F(ArtTest, EveryEffectHasItsLook) {
  for (const std::string& name : FilesOf("effects")) EXPECT_EQ(CheckBlueprint(name), "");
  // The file check alone would not notice an effect without a file, so the types are walked too. A
  // type above 55 is covered only once this bound is raised.
  for (int type = 1; type <= 55; ++type) {
    EXPECT_TRUE(HasBlueprint(protocol::NameOf(static_cast<game::EffectType>(type)))) << type;
  }
}

}  // namespace
