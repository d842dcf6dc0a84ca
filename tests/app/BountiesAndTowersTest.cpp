/*
 * Plays the bounties and the towers by taps and checks what the player sees, which requests leave
 * the game and what the account holds after a new login. A test arrives with a given cleared
 * stage, opens a bounty or tower, and then fights or lets the clock run. Requests pile up until
 * TakeRequests empties them, so its answer covers the time since the call before.
 */
#include "app/ReplaceTable.h"
#include "app/StageTest.h"
#include "core/Clock.h"
#include "player/ClientDataManager.h"
#include "protocol/core/MessageType.h"
#include "ui/lists/ListView.h"
#include "ui/widgets/ShortcutManager.h"

using namespace game;
using protocol::MessageType;
using ::testing::ElementsAre;
using ::testing::IsEmpty;

namespace {

// The tests begin on a Tuesday at noon.
class BountiesAndTowers : public StageTest {
 protected:
  void Enter(const char* content) {
    Tap(kContentsTab);
    Tap(content);
  }
  void WinAndReturn() {
    Fight();
    ASSERT_TRUE(person->Sees("Victory!"));
    Tap(kOnwards);
  }
  void Pass(int hours) {
    Clock::Advance(TimeSpan::FromHours(hours));
    person->Wait(2.5f);
  }
  // Whole division finds the tower: 30017 / 1000 gives 30, with floor 17 as the last cleared. It
  // appends without looking for an older entry, so call it once per tower.
  static void SetFloor(protocol::UserLoginResultMessage& player, int lastCleared) {
    player.InfiniteDungeonInfo->ClearInfoList.push_back(MakeRef(
        protocol::InfiniteDungeonClearInfo{.InfiniteDungeonID = lastCleared / 1000, .LastClearedStage = lastCleared}));
  }
};

TEST_F(BountiesAndTowers, ABountyIsWonUntilTheTicketsAreGoneAndMoreAreBought) {
  Arrive(10105);
  Enter("Bounties");
  Tap("m_buttonDisable");
  EXPECT_TRUE(person->Sees("Open on Mon, Wed, Fri, Sun."));
  Tap("m_buttonEnable");
  Tap("m_disablePanel");
  EXPECT_TRUE(SeesText("mn_bounty_toast_00"));
  Tap("m_buttonBuyTicket");
  EXPECT_TRUE(SeesText("mn_bounty_toast_03"));

  Tap("m_enableButton");
  Back();
  ASSERT_TRUE(person->Sees("m_stagePanel")) << "the party screen leads back to the stages";
  const std::int64_t exp = Player().CharacterEXP();
  for (const char* left : {"2/3", "1/3", "0/3"}) {
    Tap("m_enableButton");
    Look("bounty-party");
    WinAndReturn();
    EXPECT_EQ(TextOf("m_textTicket"), left);
  }
  EXPECT_GT(Player().CharacterEXP(), exp);
  EXPECT_TRUE(person->Sees("Caught") && person->Sees("At large"));

  const std::int64_t cash = Player().GetItemCount(ItemID::Cash);
  Tap("m_enableButton");
  EXPECT_TRUE(person->Sees("Buy today's tickets again for 30 Chimes?"));
  Tap(kOk);
  Tap("m_adButton");
  Tap(kOk);
  person->WaitFor("m_adButtonOff", 30);
  // A purchase and an advert have raised the count from 0 to 4, so it may stand above the daily 3.
  EXPECT_EQ(TextOf("m_textTicket"), "4/3");
  EXPECT_EQ(Player().GetItemCount(ItemID::Cash), cash - 30);

  // The new login replaces the client's numbers with the server's, which shows that both sides
  // have counted alike.
  LogInAgain();
  EXPECT_EQ(Player().BountyInfo->Ticket, 4);
  EXPECT_EQ(Player().GetItemCount(ItemID::Cash), cash - 30);
  EXPECT_EQ(Player().GetBountyStageState(1, 1), BountyStageState::kTryAble);
}

TEST_F(BountiesAndTowers, WhatTheServerWouldRefuseIsNotSentAndANewDayBringsTickets) {
  Arrive(10105);
  // No tickets and no purchases are left. This changes the client's data, so the refusal has to
  // come from there, before a request is sent.
  Player().BountyInfo->Ticket = 0;
  Player().BountyInfo->TicketBuyCount = 3;
  Enter("Bounties");
  const Node& tuesdaysBounty = person->Find("Wool in the Works");
  person->TapAt(tuesdaysBounty.WorldRect().Center());
  Settle();
  Tap("m_enableButton");
  EXPECT_TRUE(SeesText("mn_bounty_toast_01"));

  // Tuesday noon plus 12 hours is the start of Wednesday, when this bounty is closed.
  Clock::Advance(TimeSpan::FromHours(12));
  person->Tap("m_enableButton");  // before the countdown ends, which is a matter of a second
  EXPECT_TRUE(person->Sees("Open on Tue, Thu, Sat, Sun.") && person->Sees("m_bountyPanel"));
  EXPECT_THAT(TakeRequests(), IsEmpty());
  EXPECT_EQ(TextOf("m_textTicket"), "3/3");
}

TEST_F(BountiesAndTowers, ABountyThatClosesWhileThePartyIsChosenIsNotStarted) {
  Arrive(10105);
  Enter("Bounties");
  person->TapAt(person->Find("Wool in the Works").WorldRect().Center());
  Settle();
  Tap("m_enableButton");
  Pass(12);
  TakeRequests();
  Tap(kFight);
  EXPECT_TRUE(SeesText("ui_bounty_over"));
  EXPECT_THAT(TakeRequests(), IsEmpty());
  Back();
  EXPECT_TRUE(person->Sees("m_bountyPanel"));
}

TEST_F(BountiesAndTowers, AFloorIsWonAndItsWinnersAreFetchedOnce) {
  Arrive(10107);
  Enter("The Tower");
  EXPECT_TRUE(person->Sees("Opens after stage 1-10."));
  Tap("m_towerVoziv");
  ASSERT_TRUE(person->Sees("m_menuPanelGo"));
  Tap("m_towerCommon");
  Tap("Climb");
  Choose({1, 2, 3});
  Look("tower-party");
  WinAndReturn();

  // After the win the list stands at floor 2, so floor 1 is brought back into view before its
  // winners are asked for.
  person->Find("m_floors").Get<ListView>()->ScrollToStart();
  TakeRequests();
  for (int look = 0; look < 2; ++look) {
    Tap("m_buttonWinners");
    EXPECT_TRUE(person->Sees("Floor 1 won by"));
    Tap("m_reportGo");
    EXPECT_TRUE(person->Sees("m_uiBattleReportSide1/m_titleWinSet"));
    Back();
    Back();
  }
  EXPECT_THAT(TakeRequests(), ElementsAre(MessageType::kPlayLogRequest));
  Back();
  EXPECT_EQ(TextOf("m_textFloors[0]"), "Floor 2");
  LogInAgain();
  EXPECT_EQ(Player().GetInfiniteDungeonLastClearStage(StageType::kInfinite), 30001);
}

TEST_F(BountiesAndTowers, TheListOpensAtTheNextFloorOrAtTheLastOne) {
  Arrive(10110, [](auto& player) {
    SetFloor(player, 30017);
    SetFloor(player, 34010);
  });
  Enter("The Tower");
  EXPECT_EQ(TextOf("m_textFloors[4]"), "All done here.");
  Tap("m_towerCommon");
  // Position 1 is the first floor. With 17 floors cleared the list moves 17 of its 29 steps, to
  // floor 18: 1 - 17 / 29 is about 0.414.
  EXPECT_NEAR(person->Find("m_floors").Get<ListView>()->View().Position().Y, 1 - 17 / 29.0, 0.001);
  Back();
  Tap("m_towerOutlaw");
  EXPECT_TRUE(person->Sees("Floor 10"));
  EXPECT_FALSE(person->Sees("Climb"));
  Tap("m_buttonNext");
  EXPECT_TRUE(person->Sees("Tower of Halvenor") && person->Sees("Climb"));
}

TEST_F(BountiesAndTowers, AClosedGateLocksTheRealmsAndATowerMayHaveOneFloor) {
  Arrive(10110);
  Tap(kContentsTab);
  // Replaced before the tower screen opens and reads it. The -1 keeps the realms shut although
  // 10110 is cleared.
  ReplaceTable("ContentLimitData", "11 ConditionValue=10107\n12 ConditionValue=-1");
  Tap("The Tower");
  EXPECT_TRUE(person->Sees("m_disableRealmDungeons[0]") && SeesText("ui_main_29"));
  // One floor leaves no steps to scroll, so the share of steps would be 0 / 0; the position still
  // has to be 1.
  ReplaceTable("StageInfoDataModified", "30001 StageType=30 StageSubType=1");
  Tap("m_towerCommon");
  EXPECT_EQ(person->Find("m_floors").Get<ListView>()->View().Position().Y, 1);
  EXPECT_TRUE(person->Sees("Climb"));
}

TEST_F(BountiesAndTowers, ARealmsTowerTakesATicketAndOnlyThatRealmsCharacters) {
  constexpr int kTamsinOfHalvenor = 1;
  constexpr int kTockOfVoziv = 3;
  Arrive(10110, [](auto& player) {
    player.InfiniteDungeonInfo->Ticket = 1;
    // Dated now, so that the single ticket counts as today's and is not topped up.
    player.InfiniteDungeonInfo->LastCheckTime = Clock::UtcNow();
  });
  SavePreset({kTamsinOfHalvenor, kTockOfVoziv});
  ShortcutManager::Create().OnClickShortCut(ShortcutType::InfinityVoziv);
  Settle();
  Tap("Climb");
  // The preset holds characters of two realms, and loading it here leaves out the one from
  // Halvenor.
  LoadFirstPreset();
  EXPECT_THAT(Placed(), ElementsAre(kTockOfVoziv));
  WinAndReturn();

  EXPECT_TRUE(person->Sees("Tower of Voziv") && person->Sees("0/10"));
  TakeRequests();
  Tap("Climb");
  EXPECT_TRUE(person->Sees("You can climb 10 floors a day in the four realms together. That was the last."));
  EXPECT_THAT(TakeRequests(), IsEmpty());
  // This is Wednesday at 06:00, so the tickets of the new day are there.
  Pass(18);
  EXPECT_TRUE(person->Sees("10/10"));
}

}  // namespace
