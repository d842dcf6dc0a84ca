/*
 * Checks the rules behind the campaign's chapter screens: the scroll position of a chapter, the
 * lines between stages, the players shown in a chapter and the quick uses in a day. They are plain
 * functions, and the last two tests feed them small design tables written as rows of text.
 */
#include "features/campaign/chapters/ChapterRules.h"

#include <gmock/gmock.h>

#include "gamedata/Data.h"
#include "model/QuickReward.h"
#include "player/ClientDataManager.h"
#include "support/DesignData.h"

using namespace game;
using engine::Vec2;
using enum IconDirection;

namespace {

TEST(ChapterList, TurnsAScrollPositionIntoAChapterAndBack) {
  // Position 0 is the last chapter and 1 the first. Five chapters lie 0.25 apart, so 0.49 is 1.96
  // steps from the end, rounds to 2 and gives 5 - 2 = 3.
  EXPECT_EQ(ChapterAtPosition(0.49f, 5), 3);
  EXPECT_EQ(ChapterAtPosition(0, 5), 5);
  EXPECT_EQ(ChapterAtPosition(1.3f, 5), 1) << "pulled beyond the top";
  EXPECT_EQ(PositionOfChapter(3, 5), 0.5f);
  // A single chapter has no distance to divide by, so its position is fixed at 1.
  EXPECT_EQ(PositionOfChapter(1, 1), 1);
  for (int chapter = 1; chapter <= 7; ++chapter)
    EXPECT_EQ(ChapterAtPosition(PositionOfChapter(chapter, 7), 7), chapter);
}

TEST(StagePath, ABentLineGoesSidewaysFirstAfterALineToThatSide) {
  // SE goes down first and moves by (94, -83), while ES goes sideways first and moves by (83,
  // -94). Three times SE becomes SE, ES, SE: the second follows a sideways end and the third a
  // downward one, which sums to (271, -260). An unknown direction such as 5 moves nothing.
  const struct {
    List<IconDirection> Directions;
    IconDirection LastLine;
    Vec2 End;
  } cases[] = {
      {{East, East, SE}, ES, {271, -94}}, {{West, SW}, WS, {-177, -94}},
      {{South, SW}, SW, {-94, -177}},     {{SE, SE, SE}, SE, {271, -260}},
      {{West, SE}, SE, {0, -83}},         {{East, IconDirection{5}}, IconDirection{5}, {94, 0}},
  };
  for (auto [directions, lastLine, end] : cases) {
    // Each entry holds where its line starts, so the added South reveals where the last listed
    // line ends.
    directions.push_back(South);
    const auto path = LayOutPath(directions);
    EXPECT_EQ(path[0].Position, Vec2{});
    EXPECT_EQ(path[path.size() - 2].Direction, lastLine);
    EXPECT_EQ(path.back().Position, end);
  }
}

TEST(OtherPlayers, BelongToTheChapterOfTheStageThatTheyHaveCleared) {
  const DesignData data(
      {{"StageInfoDataModified",
        "10101 StageType=1 ChapterNumber=1\n10201 StageType=1 ChapterNumber=2 ConditionStageIndex=10101"}});
  ClientDataManager::Create().UserUID = "me";
  PlayerInfos players;
  for (const auto& [uid, stage] : {std::pair{"new", 0}, {"me", 10101}, {"ann", 10101}, {"bob", 10201}}) {
    players.push_back(MakeRef(protocol::PlayerInfo{.Stage = stage, .UID = uid}));
  }
  // The player's own entry is left out, new has cleared nothing and bob is in chapter 2, so only
  // ann remains.
  EXPECT_THAT(OthersInChapter(players, 1), ::testing::ElementsAre(players[2]));
  ClientDataManager::Destroy();
}

TEST(QuickReward, EachConditionThatThePlayerMeetsGrantsAUse) {
  const DesignData data({{"AutoBattleQuickConditionData", R"(
      1 ConditionType=0
      2 ConditionType=1 ConditionIndex=10
      3 ConditionType=2 ConditionIndex=1
      4 ConditionType=9)"}});
  // At 9 and 0 only the row without a condition counts. Reaching 10 adds the second row, and 1 as
  // the last argument adds the third. The unknown type 9 never grants a use.
  EXPECT_EQ(QuickUsesADay(Data(), 9, 0), 1);
  EXPECT_EQ(QuickUsesADay(Data(), 10, 0), 2);
  EXPECT_EQ(QuickUsesADay(Data(), 10, 1), 3);
}

}  // namespace
