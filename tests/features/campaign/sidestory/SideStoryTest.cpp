/*
 * Checks the rules by which side story stages open and their stars are counted. StateOfStage gets
 * the progress as an argument, whereas StarsOfChapter takes only IDs and finds the same progress
 * through the player who is logged in.
 */
#include "features/campaign/sidestory/SideStory.h"

#include <gmock/gmock.h>

#include "gamedata/tables/StageInfoData.h"
#include "player/PlayerTest.h"

using namespace game;
using protocol::SubCampaignChapterClearInfo;
using protocol::SubCampaignChapterInfo;

namespace {

// The first three stages of chapter 1 are won with three stars, two and one.
class SideStoryRules : public PlayerTest {
 protected:
  SideStoryRules() {
    for (const int stage : {1, 2, 3}) {
      // Stars are 4 - 1 = 3, 4 - 2 = 2 and 4 - 3 = 1.
      progress->ClearInfoList.push_back(MakeRef(SubCampaignChapterClearInfo{.StageID = stage, .Star = 4 - stage}));
    }
    Login({.SubCampaignChapterInfoList = {progress}});
  }

  Ref<SubCampaignChapterInfo> progress = MakeRef(SubCampaignChapterInfo{.ChapterID = 1});
};

TEST_F(SideStoryRules, AStageOpensWhenItsConditionIsWon) {
  using enum StageState;
  const struct {
    int Stage;
    int Condition;
    StageState AtFirst;
    // Stage 4 opens because 3 is won, 5 stays locked because 4 is not, and a condition of 0 means
    // open from the start.
    StageState Now;
  } cases[] = {{1, 0, kCurrent, kGetAllStar}, {2, 1, kLock, kCleared}, {3, 2, kLock, kCleared},
               {4, 3, kLock, kCurrent},       {5, 4, kLock, kLock},    {6, 0, kCurrent, kCurrent}};
  for (const auto& one : cases) {
    StageInfoData stage;
    stage.ID = one.Stage;
    stage.ConditionStageIndex = one.Condition;
    EXPECT_EQ(StateOfStage(stage, nullptr), one.AtFirst) << one.Stage;
    EXPECT_EQ(StateOfStage(stage, progress), one.Now) << one.Stage;
  }
}

TEST_F(SideStoryRules, TheBarShowsTheShareOfAllStars) {
  // 3 + 2 + 1 = 6 stars out of 5 * 3 = 15.
  EXPECT_EQ(StarsOfChapter(1, {1, 2, 3, 4, 5}).Text(), "6/15");
  EXPECT_FLOAT_EQ(StarsOfChapter(1, {1, 2, 3, 4, 5}).Share(), 0.4F);
  // 6 of 3 would be 2, so the share is capped at 1. No stages at all give 0 rather than a division
  // by zero.
  EXPECT_EQ(StarsOfChapter(1, {1}).Share(), 1) << "the chapter has lost stages since";
  EXPECT_EQ(StarsOfChapter(1, {}).Share(), 0);
}

}  // namespace
