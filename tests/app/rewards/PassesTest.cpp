/*
 * Checks the passes: which tab opens, what can be claimed and when the dots go out. OpenWith
 * leaves a single pass with progress, so that whatever is open must come from it. Claims are
 * checked against the reward lists and gauges that the client holds afterwards. The last tests
 * move the clock or the player's progress to see when the countdown and the side menu's dot react.
 */
#include "app/rewards/RewardsTest.h"
#include "player/ClientDataManager.h"
#include "player/PassManager.h"
#include "shell/StringBagStorage.h"
#include "ui/UIManager.h"

using namespace game;
using namespace protocol;
using ::testing::ElementsAre;
using ::testing::IsEmpty;

namespace {

class Passes : public RewardsTest {
 protected:
  // Every pass is at its start, whose rewards are taken, except for the one that is named.
  void OpenWith(int passID, int gauge) {
    Start();
    ReachMainScene([=](Login& player) {
      player.LastClearedStage = 10201;
      for (const auto& pass : player.PassList) {
        // The reward at the start of a pass has the id of the pass times 100, so pass 3 begins
        // with 300 and its next reward is 301.
        pass->ReceivedFreeRewardList = pass->ReceivedPremiumRewardList = {pass->PassID * 100};
        if (pass->PassID == passID) pass->Guage = gauge;
      }
    });
    Settle();
    Tap("Passes");
    TakeRequests();
  }
  static Ref<PassInfo> Pass(int passID) { return PassManager::Instance()->GetPassInfo(passID); }
};

TEST_F(Passes, OnlyAClaimableRewardTakesATap) {
  OpenWith(1, 0);
  EXPECT_TRUE(person->Sees("Chapter Pass") && person->Sees("START"));
  EXPECT_FALSE(person->Sees("m_passToggles[1]"));
  // There is nothing to take at gauge 0, so this tap sends no request, and the one on the reward
  // below only explains it.
  Tap("Take all");
  Tap("m_freeItem");
  EXPECT_TRUE(person->Sees("m_tooltip"));
  EXPECT_THAT(TakeRequests(), IsEmpty());
  Tap("info");
  EXPECT_TRUE(person->Sees("Fills as you finish chapters."));
}

TEST_F(Passes, TheTabWithADotOpensAndItsRewardsAreClaimedOneByOne) {
  OpenWith(3, 1);
  EXPECT_TRUE(person->Sees("Tower Pass") && person->Sees("m_passNotices[0]"));
  const auto gold = Player().Gold();
  Tap("m_freeItem/Claim");
  EXPECT_GT(Player().Gold(), gold);
  // The free reward is gone, but the premium one of the same step is still open and keeps the dot
  // alight.
  EXPECT_TRUE(person->Sees("m_tabNotices[2]"));
  Tap("m_premiumItems[1]/Claim");
  EXPECT_THAT(Pass(3)->ReceivedPremiumRewardList, ElementsAre(300, 301));
  EXPECT_FALSE(person->Sees("Claim") || person->Sees("m_tabNotices[2]") || person->Sees("m_passNotices[0]"));
}

TEST_F(Passes, TheSecondPassOfAGroupShowsWhenTheFirstIsDone) {
  OpenWith(3, 0);
  // Set in the client's own data alone: stage 30015 finishes the first tower pass, so the tab then
  // opens on the second.
  Player().InfiniteDungeonInfo->ClearInfoList = {
      MakeRef(InfiniteDungeonClearInfo{.InfiniteDungeonID = 30, .LastClearedStage = 30015})};
  Tap("Tower");
  EXPECT_TRUE(person->Sees("m_passMarks[1]"));
  EXPECT_FALSE(person->Sees("START"));
  Tap("Part I");
  EXPECT_TRUE(person->Sees("START"));
}

TEST_F(Passes, TheRepeatedRewardIsClaimedOnceOrAllAtOnce) {
  OpenWith(2, 650);
  Tap("Take all");
  Tap(kOk);
  // The repeated reward comes in steps of 100, so a gauge of 650 pays up to 600 and the remaining
  // 50 wait.
  EXPECT_EQ(Pass(2)->ReceivedRepeatRewardGuage, 600);

  ChangeAccount([](Login& player) { player.PassList[1]->Guage = 900; });
  LogInAgain();
  Tap("Passes");
  Tap("m_lastItem/m_rewardItem/Claim");
  // A single claim takes one step, from 600 to 700, although the gauge of 900 would allow three.
  EXPECT_EQ(Pass(2)->ReceivedRepeatRewardGuage, 700);
  Tap("Take all");  // Only the repeated reward is open.
  Tap(kOk);
  EXPECT_EQ(Pass(2)->ReceivedRepeatRewardGuage, 900);
  EXPECT_FALSE(person->Sees("Claim") || person->Sees("m_tabNotices[1]"));
}

TEST_F(Passes, TheCountdownBelongsToTheMonthlyPassesAlone) {
  OpenWith(2, 100);
  EXPECT_TRUE(person->Sees("m_repeatInfo"));
  Tap("Tower");
  EXPECT_FALSE(person->Sees("m_repeatInfo") || person->Sees("m_lastItem"));
  // The same 27 days that end the month in the last test. With the tower tab open no countdown
  // runs, so no popup leads to the login.
  Clock::Advance(TimeSpan::FromDays(27));
  person->Wait(2);
  EXPECT_FALSE(Ui().IsPopupOpened());
}

TEST_F(Passes, TheDotShowsRightAfterTheBattleThatOpensThem) {
  Arrive(10102);
  EXPECT_FALSE(person->Sees(kPassDot));
  // The side menu is closed for the change and opened again, which is when its dots are worked out
  // anew.
  Ui().Close(UIType::kSideMenu);
  EditPlayer().LastClearedStage = 10201;
  Ui().Open(UIType::kSideMenu);
  Settle();
  EXPECT_TRUE(person->Sees(kPassDot));
}

TEST_F(Passes, TheEndOfTheMonthLeadsToTheLogin) {
  OpenWith(2, 100);
  Clock::Advance(TimeSpan::FromDays(27));
  // Nothing is tapped: the running countdown itself has to bring the message within 3 seconds.
  person->WaitFor(Texts().GetString("error_message_newday"), 3);
}

}  // namespace
