/*
 * Plays stages with the story turned on and checks at which moments a dialogue opens: before the
 * party screen, before the battle, on the way home and before the result. ReadDialogue taps
 * through one, while SkipDialogue returns a text that tells which one it was. A new login shows
 * that dialogues already seen do not come again.
 */
#include "app/StageTest.h"
#include "protocol/core/MessageType.h"

using namespace game;
using protocol::MessageType;

namespace {

class Dialogues : public StageTest {
 protected:
  // Takes the last cleared stage, so play goes on with the next: 10104 leads to the dialogues of
  // 10105.
  void ArriveWithStory(int lastClearedStage) {
    Arrive(lastClearedStage);
    TurnStoryOn();
  }
  // Taps through the open dialogue, and returns the number of taps.
  int ReadDialogue() {
    int taps = 0;
    for (; Ui().IsOpen(UIType::kDialog); ++taps) {
      // Waits until touches count again, as a tap made too early would raise the count without
      // moving the dialogue on.
      person->WaitFor([] { return !Ui().IsTouchDisabled(); });
      person->TapAt({0, 0});
    }
    Settle();
    return taps;
  }
};

TEST_F(Dialogues, ComeBeforeThePartyScreenAndBeforeTheBattleAndOnlyOnce) {
  ArriveWithStory(10104);
  Tap(kPlay);
  EXPECT_EQ(ReadDialogue(), 2);
  Tap(kFight);
  // The request to start has already gone out, but the battle screen waits for the dialogue.
  EXPECT_THAT(TakeRequests(), ::testing::Contains(MessageType::kChapterStartRequest));
  EXPECT_FALSE(Ui().IsOpen(UIType::kBattle));
  EXPECT_EQ(SkipDialogue(), "201 10105");
  EXPECT_TRUE(Ui().IsOpen(UIType::kBattle));

  LogInAgain();
  Tap(kPlay);
  EXPECT_FALSE(Ui().IsOpen(UIType::kDialog));
  Tap(kFight);
  EXPECT_TRUE(Ui().IsOpen(UIType::kBattle));
}

TEST_F(Dialogues, ComeOnTheWayHomeAndBeforeTheResult) {
  ArriveWithStory(10107);
  Tap(kPlay);
  EXPECT_EQ(SkipDialogue(), "200 10108");
  Fight();
  Tap(kOnwards);
  EXPECT_FALSE(Ui().IsOpen(UIType::kCampaign));
  EXPECT_EQ(SkipDialogue(), "203 10109");

  Tap(kPlay);
  Tap(kFight);
  person->WaitFor("UIDialog", 120);
  EXPECT_FALSE(Ui().IsOpen(UIType::kBattleResult));
  EXPECT_EQ(ReadDialogue(), 3);
  WaitForResult();
}

}  // namespace
