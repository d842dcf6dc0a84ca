/*
 * Takes a new player by taps through the first battle with its lessons and on to the map, then
 * checks that none of the story comes twice. The helpers run in one fixed order, since each begins
 * on the screen where the one before has ended. Afterwards the account is set back while the
 * device keeps its own memory, so the second battle meets the same moments on a device that has
 * already shown them.
 */
#include "app/LessonTest.h"
#include "player/ClientDataManager.h"

using namespace game;

namespace {

// A new player from the first login to the second stage, with all dialogues and lessons.
class FirstEvening : public LessonTest {
 protected:
  FirstEvening() : LessonTest(World::kWithSimulatedPlayers) {}

  static bool IsStoryShowing() { return IsTutorialShowing() || Ui().IsOpen(UIType::kDialog); }

  void FightTheFirstBattle() {
    FollowLesson(StartType::kMainSceneStart, 10101);
    EXPECT_EQ(SkipDialogue(), "200 10101");
    Tap(kFight);
    FollowLesson(StartType::kTutorialUseActiveSkill, 10101);
    WaitForResult();
    EXPECT_EQ(Player().PlayLog->SkillUseList.size(), 1U) << "the lesson's tap has used the skill";
    Tap("Who did what");
    EXPECT_TRUE(person->Sees("UIBattleReportPopup"));
    Back();
    Tap(kOnwards);
    FollowLesson(StartType::kStageEndCampaign, 10102);
  }

  void LookAtOtherPlayers() {
    Tap("m_buttonChapters");
    Tap("m_contentTransform/1");
    Tap("m_playerIconTransform/UICampaignPlayerIcons/Portraits");
    EXPECT_TRUE(person->Sees("UICampaignUserInfoItem"));
    Back();
    Tap("m_stageTransform/10102");
    Tap("Who won it?");
    Tap("m_reportGo");
    EXPECT_TRUE(person->Sees("UIBattleReportPopup"));
    Back();
    Back();
  }
};

TEST_F(FirstEvening, LeadsFromTheFirstLessonToTheMapAndNothingIsShownTwice) {
  Start();
  ReachMainScene();
  FightTheFirstBattle();
  LookAtOtherPlayers();
  Tap(kPlay);
  EXPECT_TRUE(Ui().IsOpen(UIType::kCharacterSelect));
  EXPECT_FALSE(IsStoryShowing()) << "the map's Play starts no lesson";

  // The account goes back to the first stage, so that each moment comes again on this device.
  ChangeAccount([](protocol::UserLoginResultMessage& player) { player.LastClearedStage = 0; });
  LogInAgain();
  Tap(kPlay);
  Tap(kFight);
  // Waits for either outcome, so that an unwanted lesson fails the test at once and does not use
  // up the 120 seconds.
  person->WaitFor([this] { return IsStoryShowing() || person->Sees("UIBattleResult"); }, 120);
  ASSERT_FALSE(IsStoryShowing());
  WaitForResult();
  Tap(kOnwards);
  EXPECT_FALSE(IsStoryShowing());
  // The account was set back to 0, so 10101 shows that the repeated win has counted.
  EXPECT_EQ(Player().LastClearedStage, 10101);
}

}  // namespace
