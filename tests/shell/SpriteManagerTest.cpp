/*
 * Checks which picture name the sprite manager gives for a grade, item, character, buff or target.
 * The tests compare names; the last one alone asks whether the pictures exist. The fixture puts a
 * few rows of its own into the tables first, and the tests of buffs and profiles depend on them. A
 * number or name that leads nowhere gives an empty name.
 */
#include <gtest/gtest.h>

#include <limits>

#include "engine/draw/Pictures.h"
#include "shell/SpriteManager.h"
#include "support/DesignData.h"

using namespace game;

namespace {

struct SpriteManagerTest : testing::Test {
  // A line is a row's number and the fields it sets. Row 8 of the buffs has no icon on purpose,
  // and 101 is the base character that profiles fall back to.
  DesignData data{DesignData::Tables{
      {"CharacterDataModified", "1 Icon=tamsin\n101 Icon=pockets MainSkillCutscene=nowhere\n102 Icon=tock"},
      {"BuffData", "7 Icon=burn\n8 Buff=1"}}};
};

TEST_F(SpriteManagerTest, GradesGoByBands) {
  struct Band {
    int Grade;
    const char* Ground;
    const char* Badge;
    const char* Ring;
    engine::Color Text;
  };
  // The pictures do not share one set of bands: 1 and 5 have the same ground but different badges,
  // and 15 and 16 use the rings of 1 and 5 again.
  for (const auto& [grade, ground, badge, ring, text] : {
           Band{1, "grade/plain", "grade-badge/common", "grade-ring/common", {130, 221, 0, 255}},
           Band{5, "grade/plain", "grade-badge/heroic-plus", "grade-ring/heroic", {255, 129, 251, 255}},
           Band{7, "grade/renowned", "grade-badge/renowned-plus", "grade-ring/renowned", {255, 67, 124, 255}},
           Band{9, "grade/legendary", "grade-badge/legendary-plus", "grade-ring/legendary", {255, 186, 0, 255}},
           Band{15, "grade/immortal", "grade-badge/immortal", "grade-ring/common", {255, 255, 255, 255}},
           Band{16, "grade/everlasting", "grade-badge/everlasting", "grade-ring/heroic", {255, 206, 241, 255}},
       }) {
    EXPECT_EQ(Sprites().GetGradeBGSprite(grade), ground) << grade;
    EXPECT_EQ(Sprites().GetGradeIconSprite(grade), badge) << grade;
    EXPECT_EQ(Sprites().GetGradeRoundSprite(grade), ring) << grade;
    EXPECT_EQ(SpriteManager::GetGradeTextColor(grade), text) << grade;
  }
}

TEST_F(SpriteManagerTest, NumbersOutsideOfAListHaveNoPicture) {
  EXPECT_EQ(Sprites().GetJobIconSprite(0), "");
  EXPECT_EQ(Sprites().GetJobIconSprite(6), "");
  EXPECT_EQ(Sprites().GetItemSprite(0), "");
  // Subtracting one from this number to get an index would overflow, so the range has to be
  // checked first.
  EXPECT_EQ(Sprites().GetItemSprite(std::numeric_limits<int>::min()), "");
  // The last item with a picture; 54 is the first number past the end.
  EXPECT_EQ(Sprites().GetItemSprite(53), "53");
  EXPECT_EQ(Sprites().GetItemSprite(54), "");
  EXPECT_EQ(Sprites().GetCharacterPieceFrame(3), "");
  // A name that is no known background must not pass through as a path.
  EXPECT_EQ(Sprites().GetMainBackgroundSprite("../secrets"), "");
  EXPECT_EQ(Sprites().GetBuffIconSprite(7), "BuffSprites/burn");
  // Joined, the two are empty only if both are: 8 has no icon and 9 has no row.
  EXPECT_EQ(Sprites().GetBuffIconSprite(8) + Sprites().GetBuffIconSprite(9), "");
}

TEST_F(SpriteManagerTest, StarsStartAnewAfterSixSteps) {
  // The star is the remainder by six: 6 gives none and 7 gives the first again.
  const char* stars[] = {"", "star/1", "star/2", "star/3", "star/4", "star/5", "", "star/1"};
  for (int i = 0; i < 8; ++i) EXPECT_EQ(Sprites().GetStrengthenStar(i), stars[i]) << i;
}

TEST_F(SpriteManagerTest, AProfileWithoutAChoiceShowsTheBaseCharacter) {
  const std::string base = "CharacterSprites/Profile/pockets";
  EXPECT_EQ(Sprites().GetCharacterProfile(""), base);
  EXPECT_EQ(Sprites().GetCharacterProfile("0"), base);
  EXPECT_EQ(Sprites().GetCharacterProfile("199"), base) << "the tables lack it";
  EXPECT_EQ(Sprites().GetCharacterProfile("1"), "CharacterSprites/Profile/tamsin");
  // Text that is no number gives nothing, whereas a number without a character gives the base one.
  EXPECT_EQ(Sprites().GetCharacterProfile("no number"), "");
}

TEST_F(SpriteManagerTest, DungeonItemsShowWhomTheyHelp) {
  // From 300 on, the tens choose the kind and the units the member: 303 is realm 3, 315 is job 5,
  // 322 is weapon 2, and 331 and 332 are front and back. Both 100 and 200 mean everyone.
  const std::pair<int, const char*> targets[] = {{100, "target/all"},   {303, "realm/daruzed"}, {315, "job/healer"},
                                                 {322, "weapon/blade"}, {331, "target/front"},  {332, "target/back"},
                                                 {200, "target/all"}};
  for (const auto& [target, picture] : targets) EXPECT_EQ(Sprites().GetInstanceTargetIcon(target), picture);
}

// Every name of the table has a picture of its own, drawn or painted.
TEST_F(SpriteManagerTest, NothingIsMissing) {
  for (const std::string& name : Sprites().AllPictures()) EXPECT_TRUE(engine::HasPicture(name)) << name;
}

}  // namespace
