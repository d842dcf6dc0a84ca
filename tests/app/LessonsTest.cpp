/*
 * Plays the lessons in the order a new player meets them, then disturbs them with a lost answer, a
 * hanging frame, the player's own drag, the back key and a change of day. The long test goes from
 * the first login to the promotion without help, jumps to the later stages, and finally compares
 * the steps played with the whole table. The shorter tests start just before the lesson they
 * disturb. Helpers win stages and clear away the dialogues and level popups that can come between
 * a battle and the next lesson.
 */
#include "app/LessonTest.h"
#include "battleview/BattleViewer.h"
#include "core/Clock.h"
#include "engine/FrameLoop.h"
#include "gamedata/tables/DialogueData.h"
#include "model/Nickname.h"
#include "player/ClientDataManager.h"
#include "ui/TutorialHooks.h"

using namespace game;
using ::testing::ElementsAre;

namespace {

class Lessons : public LessonTest {
 protected:
  // Fights the stage whose party screen is open, and leaves its result.
  void WinAndGoHome() {
    person->Tap(kFight);
    LeaveResult();
  }
  void LeaveResult() {
    // Either may come first: some stages close with a dialogue, which has to be skipped before the
    // result can be awaited.
    person->WaitFor([this] { return person->Sees("UIBattleResult") || person->Sees("UIDialog"); }, 120);
    if (person->Sees("UIDialog")) SkipDialogue();
    WaitForResult();
    ASSERT_TRUE(person->Sees("Victory!"));
    person->Tap(kOnwards);
    // The popup comes only after wins that bring a new account level, so it is not demanded.
    if (person->Sees("UIAccountLevelup")) {
      Settle();
      person->Tap(kOk);
    }
  }
  void WinStage() {
    Tap(kPlay);
    if (person->Sees("UIDialog")) SkipDialogue();
    WinAndGoHome();
  }
  void JumpToStage(int stage) {
    ChangeAccount([stage](protocol::UserLoginResultMessage& player) {
      // Simple subtraction works within a chapter only: 10105 gives 10104, but the first stage of
      // a chapter does not follow its own number minus one.
      player.LastClearedStage = stage - 1;
      for (const auto& hero : player.CharacterInfos) hero->Level = 40;
    });
    // The change was made on the server, and the client learns of it by logging in again.
    LogInAgain();
  }
  // Plays up to the first skill lesson.
  void StartFirstBattle() {
    Start();
    ReachMainScene();
    FollowLesson(StartType::kMainSceneStart, 10101);
    SkipDialogue();
    Tap(kFight);
  }
  // The lesson in which two copies of a hero are used up for a third.
  void StartPromotion() {
    Arrive(10104, [](protocol::UserLoginResultMessage& player) {
      // Three copies of equal grade and level, told apart by uid: one is promoted and two are used
      // up.
      for (const char* uid : {"a", "b", "c"}) {
        player.CharacterInfos.push_back(MakeRef(protocol::GameCharacterInfo{
            .UID = uid, .DataID = kStrengthenChracterID, .Grade = GradeEnum::kRare, .Level = 1}));
      }
    });
    StartTutorial(StartType::kStageEndCampaign, 10105);
  }
  // Taps the step's target without the checks of FollowLesson, for tests that disturb the lesson.
  // A pause of 0 taps as soon as the step is shown.
  void TapTarget(float pause = 1) {
    person->Wait(pause);
    person->WaitFor([] { return Ui().Get<UITutorial>()->IsStepShown(); });
    person->TapAt(Ui().Get<UITutorial>()->Target()->WorldRect().Center());
  }
  static std::vector<int> Grades(int character) {
    std::vector<int> grades;
    for (const auto& one : Player().TempCharacterInfos) {
      if (one->DataID() == character) grades.push_back(one->Grade());
    }
    return grades;
  }
};

// Up to the promotion the player has only what the stages pay, and does only what the lessons ask.
TEST_F(Lessons, EveryStepFindsItsTargetsAndNoTapIsRefused) {
  StartFirstBattle();
  FollowLesson(StartType::kTutorialUseActiveSkill, 10101);
  LeaveResult();
  FollowLesson(StartType::kStageEndCampaign, 10102);
  // The lesson raises exactly one hero by one level.
  EXPECT_EQ(std::ranges::count_if(Player().TempCharacterInfos, [](const auto& one) { return one->Level() == 2; }), 1);

  Tap(kPlay);
  FollowLesson(StartType::kStageBattleBefore, 10102);
  EXPECT_THAT(Placed(), ElementsAre(1, 2, 3, 4, 5)) << "the sturdy one has come forward";
  WinAndGoHome();
  FollowLesson(StartType::kStageEndCampaign, 10103);
  Tap(kOk);
  FollowLesson(StartType::kAutoBattleRewardPopupClose, 10103);

  WinStage();
  // Taken before the lesson, since the new hero is counted as a difference of one.
  const std::size_t met = Player().EncyclopediaInfo->CharacterEncInfoList.size();
  FollowLesson(StartType::kStageEndCampaign, 10104);
  EXPECT_EQ(Player().EncyclopediaInfo->CharacterEncInfoList.size(), met + 1) << "somebody new has answered";
  Tap(kCampaignTab);
  Tap(kPlay);
  Tap(kFight);
  person->Wait(5);
  EXPECT_EQ(Battles().Manager().ActualBattleFrame, 0) << "the battle waits for its lesson";
  FollowLesson(StartType::kStageBattleStart, 10104);
  // The lesson leaves both switches on, and the frame loop must really run at the fast scale, not
  // just show the switch.
  EXPECT_TRUE(ClientDataManager::IsOnAutoBattle() && ClientDataManager::IsOnDoubleSpeed());
  EXPECT_EQ(engine::Frames().TimeScale(), ClientDataManager::kFastSpeedTimescale);
  LeaveResult();
  FollowLesson(StartType::kStageEndCampaign, 10105);
  // A single entry remains, so the copies were used up and not merely hidden.
  EXPECT_THAT(Grades(kStrengthenChracterID), ElementsAre(3));

  // Pairs of a stage to win and the screen that its lesson must leave open.
  const std::pair<int, UIType> lastSteps[] = {{10105, UIType::kBounty},
                                              {10106, UIType::kFacility},
                                              {10110, UIType::kCharacterSelect},
                                              {10202, UIType::kArena},
                                              {10205, UIType::kLevelSync}};
  for (const auto& [stage, leadsTo] : lastSteps) {
    JumpToStage(stage);
    WinStage();
    // Asks the player for the next stage instead of adding one, because the stage after 10110
    // belongs to the next chapter.
    FollowLesson(StartType::kStageEndCampaign, Player().GetCurrentStageID());
    EXPECT_TRUE(Ui().IsOpen(leadsTo)) << stage;
  }

  EXPECT_FALSE(IsTutorialShowing());
  const int afterName = kNicknameStage + 1;
  EXPECT_FALSE(Data().TutorialDataStorage()->GetTutorialData(static_cast<int>(StartType::kStageEndCampaign), afterName))
      << "it would lie under the question for a name";
  // Checks the table against what was played: a step added to the tables fails here until some
  // lesson above reaches it.
  for (const auto& [id, step] : Data().TutorialDataStorage()->TutorialDataDict()) {
    EXPECT_TRUE(playedSteps.contains(id)) << "step " << id;
    // A text may tell the player to tap something only if the step insists on that target.
    // Otherwise a tap anywhere would end it.
    EXPECT_TRUE(step.TouchContinue || Texts().GetString(step.TextID).find("Tap ") == std::string::npos)
        << "step " << id;
    // A lesson before the party screen must not share its moment and stage with a dialogue, or
    // both would want to open at once.
    const bool isBeforeParty = step.StartType == static_cast<int>(StartType::kStageBattleBefore);
    EXPECT_FALSE(isBeforeParty && Data().DialogueDataStorage()->GetStartDialogueData(step.StartType, step.StartIndex));
  }
}

TEST_F(Lessons, TheSkillLessonPointsAtTheReadyHeroAndSkippingItFreesTheBattle) {
  StartFirstBattle();
  person->WaitFor(IsTutorialShowing, 60);
  EXPECT_TRUE(Ui().Get<UITutorial>()->Target()->Find("m_ActiveRoundGo")->IsActive());
  // Back must not open the pause panel over the lesson. Time stands still until the lesson is
  // skipped, and then the battle can run to its end.
  Back();
  EXPECT_FALSE(person->Sees("m_pausePanel"));
  EXPECT_EQ(engine::Frames().TimeScale(), 0);
  Tap("Skip");
  EXPECT_EQ(engine::Frames().TimeScale(), 1);
  LeaveResult();
}

TEST_F(Lessons, ALessonWaitsThroughALostAnswerAndItsErrorPopup) {
  StartPromotion();
  while (!person->Sees("UICharacterStrengthenPopup")) TapTarget();
  // Set only once the popup is open, so that the loss hits the request sent by the next tap.
  server.Next({.What = GameServer::Fault::Kind::kDrop});
  TapTarget();
  person->WaitFor(kTryAgain, 30);
  // Leaves the error popup open for a while: the lesson has to wait behind it and go on after the
  // retry.
  person->Wait(5);
  Tap(kTryAgain);
  person->WaitFor([this] { return SeesText("tutorial_58"); });
}

TEST_F(Lessons, ThePromotionUsesUpOnlyCopiesAlsoWhenAFrameHangs) {
  StartPromotion();
  for (int step = 51; step <= 58; ++step) {
    // Step 54 is tapped without a pause, as the frames after step 53 are run by hand.
    TapTarget(step == 54 ? 0 : 1);
    // Runs for step 53 only: 16 frames of 1/60, about 0.27 together, then a single one of 0.3 that
    // stands for the hang.
    for (int i = 0; step == 53 && i <= 16; ++i) engine::Frames().Step(i == 16 ? 0.3F : 1.0F / 60);
  }
  // Three copies went in and one came out, a grade higher. Another hero used up, or a copy left
  // over, would change this list.
  EXPECT_THAT(Grades(kStrengthenChracterID), ElementsAre(GradeEnum::kRare + 1));
}

TEST_F(Lessons, ThePlayersOwnDragDoesNotUndoTheLessonsSwap) {
  Arrive(10101);
  Tap(kPlay);
  ReadText();
  person->TapAt({});
  Settle();
  const auto placeOf = [this](const char* slot) { return person->Find(slot).WorldRect().Center(); };
  // Drags from slot 3 to slot 1 after the tap that ends the lesson's first text. The order must
  // still end as 1 to 5, as the long test expects of the lesson.
  person->Drag(placeOf("m_battlePreviewPlacements[3]"), placeOf("m_battlePreviewPlacements[1]"));
  EXPECT_THAT(Placed(), ElementsAre(1, 2, 3, 4, 5));
}

TEST_F(Lessons, TheOneBeforeAStageWaitsForTheLoginOfANewDay) {
  Arrive(10101);
  // The day changes while the campaign is open, so the next tap meets the message about the new
  // day and no lesson may begin behind it.
  Clock::Advance(TimeSpan::FromDays(1));
  Tap(kPlay);
  EXPECT_TRUE(SeesText("error_message_newday"));
  EXPECT_TRUE(Ui().IsOpen(UIType::kCampaign) && !IsTutorialShowing());
  Tap(kOk);
  TapToBegin();
  WaitForMainScene();
  Tap(kPlay);
  FollowLesson(StartType::kStageBattleBefore, 10102);
}

TEST_F(Lessons, WhatFollowsAVictoryComesAfterTheLoginOfANewDay) {
  const auto winAcrossTheReset = [this] {
    // Off during the battle, so that no dialogue or lesson gets in the way, and on again before
    // the new login, after which the lesson is expected.
    TurnStoryOff();
    Tap(kPlay);
    Tap(kFight);
    // Passes midnight during the battle, so the way home from the result runs into the new day.
    Clock::Advance(TimeSpan::FromDays(1));
    WaitForResult();
    Tap(kOnwards);
    EXPECT_TRUE(SeesText("error_message_newday"));
    TurnStoryOn();
    Tap(kOk);
    TapToBegin();
    WaitForMainScene();
  };
  Arrive(10103, [](auto& player) { player.Level = 20; });  // a new level would come before the new day
  winAcrossTheReset();
  EXPECT_TRUE(SeesText("tutorial_51"));

  // With 10106 cleared, the next win leads to the question for a name instead of a lesson.
  ChangeAccount([](protocol::UserLoginResultMessage& player) { player.LastClearedStage = 10106; });
  LogInAgain();
  winAcrossTheReset();
  EXPECT_TRUE(Ui().IsOpen(UIType::kNickname));
}

}  // namespace
