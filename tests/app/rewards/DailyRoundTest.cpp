/*
 * Plays a day of rewards through the UI and then the start of the next day. Battles come first,
 * then the claims of missions, passes, attendances and mail, each of which has to put out its own
 * dot in the side menu. A second login compares what the client believed with what the server
 * kept. Moving the clock then brings the notices, the second attendance day and fresh missions.
 * The steps build on one another: without the battles there is no mission to claim, and without
 * the claims the login has nothing to confirm.
 */
#include "app/rewards/RewardsTest.h"
#include "player/ClientDataManager.h"
#include "shell/StringBagStorage.h"
#include "ui/UIManager.h"

using namespace game;

namespace {

// What a player comes back for each day.
class DailyRound : public RewardsTest {
 protected:
  void WinABattleFromTheMissions() {
    Tap("Missions");
    Tap("m_shortcutButton");
    Tap(kFight);
    person->WaitFor("UIBattleResult", 120);
    Settle();
    Tap(kOnwards);
    while (Ui().IsOpen(UIType::kAccountLevelup) || Ui().IsPopupOpened()) Back();
  }
  void ClaimTheMissionAndItsBoxes() {
    Tap("Missions");
    Tap("m_missions/Content/UIMissionItem/m_receiveButton");
    Look("points-fly");
    WaitForPoints();
    EXPECT_EQ(TextOf("m_track/m_textPoint"), "40");
    Tap("UIMissionBox");
    Look("boxes");
    const engine::Node& rewards = person->Find("m_uiRewardGridController");
    // RectIn gives the item's place in the grid's own coordinates, so its left edge can be
    // compared with that of the grid, to within one unit.
    EXPECT_NEAR(person->Find("m_uiRewardGridController/Content/UIRewardItem").RectIn(rewards).Min.X,
                rewards.LocalRect().Min.X, 1)
        << "a few rewards fill their grid from its left edge";
    Tap(kOk);
    Back();
  }
  void ClaimThePasses() {
    Tap("Passes");
    // Each round claims one tab and opens the passes again, which then show a tab that still has a
    // dot. The loop ends when the tab that opens has nothing left to take.
    while (person->Sees("m_receiveAllOn")) {
      Tap("Take all");
      Tap(kOk);
      Back();
      Tap("Passes");
    }
    Tap("Missions");
    EXPECT_EQ(TextOf("m_textPoints"), "40");
    Back();
  }
  void ClaimTheAttendances() {
    Tap("Events");
    const auto claim = [this](const char* event, const char* button) {
      Tap(event);
      Tap(button);
      Back();
    };
    claim("Welcome, Stranger", "Claim");
    claim("The Weekly Basket", "m_buttonOn");
    ScrollDown();
    claim("Your First Fortnight", "Claim");
    // One attendance is still unclaimed at this point, so the mark has to stay until the last
    // claim below.
    EXPECT_TRUE(person->Sees("m_notice"));
    claim("Lantern Nights", "Claim");
    EXPECT_FALSE(person->Sees("m_notice"));
    Back();
  }
  void CollectAndDeleteTheMail() {
    Tap("Mail");
    Tap("Take all");
    Look("mail-rewards");
    Tap(kOk);
    Tap("Delete read mail");
    EXPECT_TRUE(person->Sees("UIPostPopup") && person->Sees(Texts().GetString("mail_system_empty")));
    Back();
  }
  // Sees the dot just before the claim as well as after it, so a dot that was never lit fails
  // instead of passing unnoticed.
  void ExpectTheDotToGoOut(const char* dot, void (DailyRound::*claim)()) {
    EXPECT_TRUE(person->Sees(dot)) << dot;
    (this->*claim)();
    EXPECT_FALSE(person->Sees(dot)) << dot;
  }
  void PlayTheFirstDay() {
    EXPECT_FALSE(person->Sees(kMissionDot));
    // Three, because the daily mission asks for three campaign battles.
    for (int battle = 0; battle < 3; ++battle) WinABattleFromTheMissions();
    ExpectTheDotToGoOut(kMissionDot, &DailyRound::ClaimTheMissionAndItsBoxes);
    ExpectTheDotToGoOut(kPassDot, &DailyRound::ClaimThePasses);
    ExpectTheDotToGoOut(kEventDot, &DailyRound::ClaimTheAttendances);
    ExpectTheDotToGoOut(kMailDot, &DailyRound::CollectAndDeleteTheMail);
  }
};

TEST_F(DailyRound, EveryDotGoesOutWithItsClaimAndTheNextDayBringsNewOnes) {
  Arrive(10110);
  PlayTheFirstDay();
  // The tuple holds copies, so the values from before the login can be compared with those that
  // the login brings.
  const auto wealth = [] { return std::tuple(Player().Gold(), Player().Cash(), Player().TempCharacterInfos.size()); };
  const auto believed = wealth();

  LogInAgain();
  EXPECT_EQ(wealth(), believed);
  for (const char* dot : {kMissionDot, kPassDot, kEventDot, kMailDot}) EXPECT_FALSE(person->Sees(dot)) << dot;
  // The 40 points have opened the first two boxes, and the server remembers both tiers.
  EXPECT_THAT(Player().GetMissionGroupInfo(protocol::MissionType::Daily)->ReceivedRewardTier,
              testing::ElementsAre(1, 2));

  PublishSampleNotices();
  Clock::Advance(TimeSpan::FromHours(17));
  Tap("Mail");  // The first request of a new day leads to the login.
  Tap(kOk);
  TapToBegin();
  WaitForMainScene();
  // The button alone is not enough: the notice's picture must have finished loading before it is
  // looked at and tapped.
  person->WaitFor([this] { return person->Sees("m_contentButton") && !person->Sees("PopupFrame/m_loading"); });
  Settle();
  Look("notice");
  Tap("m_contentButton");
  Look("second-day");
  EXPECT_TRUE(Ui().IsOpen(UIType::kAttendanceSpecial));
  // Sibling indices count from 0, so 1 is the second row.
  EXPECT_EQ(person->Find("Claim").Parent()->SiblingIndex(), 1) << "the second day";
  Back();
  Back();
  EXPECT_FALSE(Ui().IsPopupOpened()) << "the other notice stays away";
  Tap("Missions");
  EXPECT_EQ(TextOf("m_track/m_textPoint"), "0");
  EXPECT_TRUE(person->Sees("Fight 3 campaign battles"));
}

}  // namespace
