/*
 * Checks the mission popup, above all what may happen while claimed points fly to the track as
 * orbs and its bar grows. Each test completes missions in the account between two logins and then
 * taps through the popup. Timing is part of the tests: fixed waits aim at moments in the flight or
 * in the growth of the bar. The requests sent show whether a tap was taken, and the glowing boxes
 * show which rewards the points have reached.
 */
#include "app/rewards/RewardsTest.h"
#include "features/rewards/missions/UIOrbEffect.h"
#include "player/ClientDataManager.h"

using namespace game;
using namespace protocol;
using ::testing::ElementsAre;
using ::testing::IsEmpty;
using ::testing::SizeIs;

namespace {

class MissionPopup : public RewardsTest {
 protected:
  static Ref<MissionGroupInfo> GroupOf(Login& player, MissionType type) {
    return FindBy(player.MissionGroupInfoList, &MissionGroupInfo::Type, type);
  }
  static void Complete(Login& player, MissionType type, std::initializer_list<int> ids) {
    // A count of 999 lies beyond goals such as 30 battles, so the mission is complete whatever its
    // exact goal is.
    for (const int id : ids) FindBy(GroupOf(player, type)->MissionList, &MissionInfo::MissionID, id)->Count = 999;
  }
  float BarValue() const { return person->Find("m_gauge").Get<Gauge>()->Value(); }
  int GlowingBoxes() const {
    const auto& boxes = person->Find("m_boxes").Children();
    // A glowing box is one that has been reached but not yet opened.
    return static_cast<int>(std::ranges::count_if(boxes, [](auto& box) { return box->Find("m_glow")->IsActive(); }));
  }
};

TEST_F(MissionPopup, TheLastTabWithADotOpensAndItsPointsFlyToTheTrack) {
  ArriveWith([](Login& player) {
    Complete(player, MissionType::Daily, {101});
    // The daily tab has a completed mission as well, so opening on the weekly one shows that the
    // last tab with a dot wins.
    Complete(player, MissionType::Weekly, {201, 202});
  });
  Tap("Missions");
  EXPECT_TRUE(person->Sees("m_tabMarks[1]"));
  Tap("Take all");
  EXPECT_EQ(CountShown<UIOrbEffect>(), 20U);
  // The boxes wait for the points to land, although the missions are already claimed.
  EXPECT_EQ(GlowingBoxes(), 0);
  EXPECT_FALSE(person->Sees("m_uiGetItemPopupInPopup")) << "points are no items";
  WaitForPoints();
  EXPECT_EQ(CountShown<UIOrbEffect>(), 0U);
  EXPECT_FLOAT_EQ(BarValue(), 0.7f);
  EXPECT_EQ(GlowingBoxes(), 3);
  EXPECT_TRUE(person->Sees("m_receiveAllOff") && person->Sees("m_tabNotices[1]"));

  Tap("UIMissionBox");
  Tap(kOk);
  // One tap on a box opens all three that glow, tiers 6, 7 and 8.
  EXPECT_THAT(Player().GetMissionGroupInfo(MissionType::Weekly)->ReceivedRewardTier, ElementsAre(6, 7, 8));
  EXPECT_EQ(GlowingBoxes(), 0);
  EXPECT_FALSE(person->Sees("m_tabNotices[1]"));
}

TEST_F(MissionPopup, TheBarGrowsWhileThePlayerGoesOn) {
  ArriveWith([](Login& player) {
    Complete(player, MissionType::Daily, {101});
    GroupOf(player, MissionType::Daily)->ReceivedRewardTier = {1, 2};  // so that the points reach no new box
  });
  Tap("Missions");
  person->Tap("Take it");
  person->WaitFor([this] { return CountShown<UIOrbEffect>() > 0; });
  // Aims at the middle of the bar's growth: the orbs have landed by then, and 0.2 seconds later
  // the value must be higher still.
  person->Wait(1.1f);
  const float begun = BarValue();
  person->Wait(0.2f);
  EXPECT_GT(BarValue(), begun);
  person->Tap("Weekly");
  person->Wait(0.5f);
  // The growth that was under way for the daily points must not go on in the weekly bar.
  EXPECT_EQ(BarValue(), 0) << "the other tab has points of its own";
}

TEST_F(MissionPopup, OneAfterTheOtherIsTakenWhileThePointsFly) {
  ArriveWith([](Login& player) { Complete(player, MissionType::Daily, {101, 102, 103}); });
  Tap("Missions");
  // The places are noted before the first claim, because rows move once their missions are taken.
  std::vector<engine::Vec2> places;
  for (const auto& row : person->Find("m_missions/Content").Children()) {
    if (places.size() < 3) places.push_back(row->Find("m_receiveButton")->WorldRect().Center());
  }
  // The second place is tapped twice, so four taps must lead to only three requests.
  for (const engine::Vec2 place : {places[0], places[1], places[1], places[2]}) {
    person->TapBlindly(place);
    person->Wait(0.25f);
  }
  EXPECT_THAT(TakeRequests(), SizeIs(3)) << "none is asked for twice";
  Look("missions-taken");
  WaitForPoints();
  EXPECT_FALSE(person->Sees("m_missions/Content/UIMissionItem/m_receiveButton"));
}

TEST_F(MissionPopup, AnAnswerMayComeWhenTheListHasMoved) {
  ArriveWith([](Login& player) { Complete(player, MissionType::Daily, {101, 102, 103}); });
  Tap("Missions");
  const auto& second = *person->Find("m_missions/Content").Children()[1];
  const engine::Vec2 place = second.Find("m_receiveButton")->WorldRect().Center();
  person->Tap("m_missions/Content/UIMissionItem/m_receiveButton");
  person->Wait(0.9f);
  // Holds the next answer back for 250 milliseconds, so that it arrives after the first claim has
  // rearranged the rows.
  server.Next({.Delay = std::chrono::milliseconds(250)});
  person->TapBlindly(place);
  Settle();
  WaitForPoints();
  EXPECT_TRUE(person->Sees("m_receiveAllOn")) << "the third is still to be taken";
}

TEST_F(MissionPopup, ABoxThatCannotBeOpenedShowsItsContentsUntilTheNextTap) {
  // The first box is already taken, so a tap can only show what it held, with a check mark on it.
  ArriveWith([](Login& player) { GroupOf(player, MissionType::Daily)->ReceivedRewardTier = {1}; });
  Tap("Missions");
  Tap("UIMissionBox");
  Look("box-contents");
  EXPECT_TRUE(person->Sees("m_contents/m_uiRewardItems[0]/m_checkGo"));
  // Another box, not reached yet: the contents change to its own and bear no check mark.
  Tap("100");
  EXPECT_TRUE(person->Sees("m_contents"));
  EXPECT_FALSE(person->Sees("m_contents/m_uiRewardItems[0]/m_checkGo"));
  // A tap on something that is no box closes the contents. None of these taps asks the server for
  // anything.
  Tap("New missions in");
  EXPECT_FALSE(person->Sees("m_contents"));
  EXPECT_THAT(TakeRequests(), IsEmpty());
}

TEST_F(MissionPopup, AchievementsPayItemsAndHaveNoTrack) {
  ArriveWith([](Login& player) { Complete(player, MissionType::Achievement, {301, 302}); });
  const auto cash = Player().Cash();
  Tap("Missions");
  EXPECT_FALSE(person->Sees("m_track") || person->Sees("m_remainTime"));
  Tap("Take it");
  EXPECT_EQ(Player().Cash(), cash + 50);
  Tap("Take all");
  Tap(kOk);
  // The first claim paid 50 and this one pays the other 50, which makes 100 in all.
  EXPECT_EQ(Player().Cash(), cash + 100);
  EXPECT_FALSE(person->Sees("m_tabNotices[2]") || person->Sees("Fight 30 campaign battles"));
}

TEST_F(MissionPopup, ClosedWhileItsBarGrowsItOpensReadyForTouches) {
  ArriveWith([](Login& player) { Complete(player, MissionType::Daily, {101, 102}); });
  Tap("Missions");
  person->Tap("Take it");
  person->WaitFor([this] { return CountShown<UIOrbEffect>() > 0; });
  person->Wait(1.2f);
  // Closes the popup in the middle of the growth, about when the bar is known to move from the
  // test above.
  Ui().Close(UIType::kMission);
  Settle();
  Tap("Missions");
  EXPECT_EQ(CountShown<UIOrbEffect>(), 0U);
  // The points count without their animation: the box they reached glows as soon as the popup is
  // open again.
  EXPECT_EQ(GlowingBoxes(), 1);
  Tap("Take it");
  Tap("UIMissionBox");
  EXPECT_TRUE(person->Sees(kOk)) << "what the boxes held";
}

TEST_F(MissionPopup, TheGameMayEndWhilePointsFly) {
  ArriveWith([](Login& player) { Complete(player, MissionType::Daily, {101}); });
  Tap("Missions");
  Tap("Take all");
  // Without orbs in the air the Stop below would prove nothing, so the test ends here in that
  // case.
  ASSERT_GT(CountShown<UIOrbEffect>(), 0U);
  Stop();
}

}  // namespace
