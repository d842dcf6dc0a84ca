/*
 * Plays a thumb that goes on tapping at one spot while screens change under it, and checks that it
 * neither undoes nor spends anything and misses no news. A test reads a position from the screen
 * that is open, opens something else or starts a battle, and then taps that fixed position
 * blindly, whatever lies there by then. Afterwards it looks at which screens are open, how many
 * heroes are placed or how many items are held. The position has to be read before the screen
 * changes, since the element it came from may be gone later.
 */
#include "app/StageTest.h"
#include "battle/BattleLogger.h"
#include "battleview/UIBattleResult.h"
#include "core/Records.h"
#include "player/ClientDataManager.h"

using namespace game;
using protocol::ItemInfo;
using protocol::MissionInfo;

namespace {

// A player who never reads, and taps on in one place.
class QuickThumb : public StageTest {
 protected:
  engine::Vec2 PlaceOf(std::string_view what) const { return person->Find(what).WorldRect().Center(); }
  // Each round counts as one full pause: the wait is 0.05 seconds shorter, which leaves that much
  // for the tap itself. TapOn(place, 0.25f, 1) makes four taps, and TapOn(tab, 0.4f, 0.8f) makes
  // two. At least one tap is made whenever seconds is above zero.
  void TapOn(engine::Vec2 place, float pause, float seconds) {
    for (float spent = 0; spent < seconds; spent += pause) {
      person->TapBlindly(place);
      person->Wait(pause - 0.05f);
    }
  }
  // Taps one hero's card after the other, until this screen has opened and closed. Returns for how long it was open.
  float TapThrough(UIType news, int framesBetweenTaps) {
    const engine::Vec2 cards[] = {{0, -556}, {131, -556}};
    int framesSeen = 0;
    // Zero frames seen means that the screen has yet to open, so the loop goes on through the
    // battle before it. Once the screen has been seen, the first frame that finds it closed ends
    // the loop.
    for (int frame = 0; framesSeen == 0 || Ui().IsOpen(news); ++frame) {
      // 60 * 180 frames are three minutes at 60 frames a second. Without this limit a screen that
      // never opens or never closes would hang the test.
      if (frame > 60 * 180) throw engine::PersonError("The taps find no way out");
      const int sinceTap = frame % framesBetweenTaps;
      // With 24 frames between taps the presses fall on frames 0, 24 and 48, on the first, second
      // and first card in turn, and each release comes three frames after its press. The interval
      // must therefore be longer than three frames, or the finger would never be lifted.
      if (sinceTap == 0) person->PressBlindly(cards[frame / framesBetweenTaps % 2]);
      if (sinceTap == 3) person->Release();
      person->NextFrame();
      framesSeen += Ui().IsOpen(news);
    }
    return static_cast<float>(framesSeen) / 60;
  }
  static std::int64_t Held(int item) { return Player().GetItemCount(item); }
};

TEST_F(QuickThumb, SpendsNothingAndSendsNobodyAway) {
  Arrive(10110, [](protocol::UserLoginResultMessage& player) {
    // Both stocks are far larger than any price below, so a stray purchase would go through and
    // show in the count instead of failing for lack of means.
    for (const int item : {ItemID::Gold, ItemID::CharacterShopTicket}) {
      FindOrAdd(player.ItemInfos, &ItemInfo::ItemID, item)->Count = 10000;
    }
    for (int kind = 6; kind < 20; ++kind) {  // so that the party's cards reach below the button "Play"
      player.CharacterInfos.push_back(
          MakeRef(protocol::GameCharacterInfo{.UID = std::to_string(kind), .DataID = kind, .Grade = 4, .Level = 2}));
    }
  });
  ChangeAccount([](protocol::UserLoginResultMessage& player) {
    const auto daily =
        FindBy(player.MissionGroupInfoList, &protocol::MissionGroupInfo::Type, protocol::MissionType::Daily);
    daily->MissionList[0]->Count = 999;
  });
  const auto members = [] { return std::ssize(Placed()); };
  const struct {
    const char* What;
    std::vector<const char*> Way;
    const char* Button;
    engine::Vec2 Aside;  // from its middle
    std::function<std::int64_t()> Count;
    // What must be left after all the taps. The case "Send 1" expects 9999 and not 10000, because
    // its own way spends one ticket on purpose; one more letter sent by the thumb would make it
    // 9998.
    std::int64_t Expected;
  } kCases[] = {
      {"a hero's card lies there", {}, kPlay, {}, members, 5},
      {"a hero of the cellars", {kContentsTab, "Deep Cellars"}, "m_instanceStageIcons[0]/Current", {}, members, 0},
      {"Buy", {kRealmTab, "General Store"}, "1,500", {0, 60}, [] { return Held(ItemID::Gold); }, 10000},
      {"Send 1",
       {kShopTab, "Send 1", "Skip"},
       "Lovely!",
       {0, 30},
       [] { return Held(ItemID::CharacterShopTicket); },
       9999},
      {"the way to a mission", {"Missions"}, "Take it", {}, [] { return Ui().IsOpen(UIType::kMission) ? 1 : 0; }, 1},
  };
  for (const auto& [what, way, button, aside, count, expected] : kCases) {
    SCOPED_TRACE(what);
    // Every case starts from a new login, so that the screen on which the last thumb ended does
    // not matter to the next.
    LogInAgain();
    for (const char* step : way) Tap(step);
    person->WaitFor(button);
    const engine::Vec2 place = PlaceOf(button) + aside;
    // Ten taps at half a second, then twenty at a quarter, all on the place worked out above. A
    // slow and a fast rhythm meet the opening and closing screens at different moments.
    TapOn(place, 0.5f, 5);
    TapOn(place, 0.25f, 5);
    EXPECT_EQ(count(), expected);
  }
}

// His heroes are too weak for this stage.
TEST_F(QuickThumb, SeesADefeat) {
  Start();
  ReachMainScene([](protocol::UserLoginResultMessage& player) { player.LastClearedStage = 10104; });
  Tap(kPlay);
  Tap(kFight);
  person->Wait(1);
  const engine::Vec2 card = PlaceOf("m_statusButtons[2]");
  while (!Ui().IsOpen(UIType::kBattleResult)) TapOn(card, 0.25f, 0.25f);
  // The four taps of the first second must leave the result open, and the four of the next second
  // must close it. The screen has to hold out long enough to be read without locking the player
  // in.
  TapOn(card, 0.25f, 1);
  EXPECT_TRUE(person->Sees("Defeat"));
  TapOn(card, 0.25f, 1);
  EXPECT_FALSE(person->Sees("Defeat")) << "the most patient thumb has its way";
}

TEST_F(QuickThumb, SeesAVictoryThatComesWhileItTapsOnNothing) {
  Arrive(10104);
  Tap(kPlay);
  Tap(kFight);
  person->Wait(1);
  const engine::Vec2 betweenTwoCards{212, -563};
  while (!Ui().IsOpen(UIType::kBattleResult)) TapOn(betweenTwoCards, 0.25f, 0.25f);
  TapOn(betweenTwoCards, 0.25f, 1);
  EXPECT_TRUE(person->Sees("Victory!"));
  TapOn(betweenTwoCards, 0.25f, 2);
  EXPECT_FALSE(person->Sees("Victory!")) << "the most patient thumb has its way";
}

// The heroes' cards invite to be tapped until the battle ends, and then the ways out lie under them.
TEST_F(QuickThumb, SeesAVictoryAndTheNewLevelWhereverItTaps) {
  Arrive(10302);
  for (const int pace : {24, 48}) {
    Tap(kPlay);
    Tap(kFight);
    // The same call plays the battle to its end and measures the result screen, since it goes on
    // tapping the cards from the first frame of the fight until the result has closed.
    const float seconds = TapThrough(UIType::kBattleResult, pace);
    EXPECT_GT(seconds, 1.15f) << pace;
    EXPECT_LT(seconds, 4) << pace;
    // Only the first of the two wins is expected to bring a new account level. Waiting for that
    // screen after the second one would run into the three-minute limit and throw.
    if (pace == 24) {
      EXPECT_GT(TapThrough(UIType::kAccountLevelup, pace), 1.15f);
    }
    person->Wait(2);
  }
}

TEST_F(QuickThumb, SeesWhatWasDismantledInABattleThoughTheCampaignOpensBehindIt) {
  Arrive(10104);
  Tap(kPlay);
  Fight();
  const auto won = MakeRef<battle::BattleLogger>();
  won->IsLeftSideWin = true;
  const auto dismantled = MakeRef(ItemInfo{.ItemID = ItemID::EquipmentEXP, .Count = 5});
  // The result screen of the real fight is handed a made-up win with five pieces of EquipmentEXP,
  // so the popup checked below does not depend on what the battle happened to yield.
  Ui().Get<UIBattleResult>()->SetResult(won,
                                        MakeRef(protocol::RewardResultInfo{.AutoDismantleRewardInfos = {dismantled}}));
  person->Wait(4);
  TapOn(PlaceOf(kOnwards), 0.25f, 0.75f);
  EXPECT_TRUE(Ui().IsPopupOpened());
}

TEST_F(QuickThumb, ClosesAPopupAndFindsTheTabThatLayBesideIt) {
  Arrive(10104);
  const engine::Vec2 tab = PlaceOf(kHeroesTab);
  Tap("Missions");
  // Two taps on the place of the tab: the first is used up by closing the popup, and the second
  // has to reach the tab.
  TapOn(tab, 0.4f, 0.8f);
  EXPECT_TRUE(Ui().IsOpen(UIType::kCharacterMenu));
}

TEST_F(QuickThumb, ClosesAPopupAndSendsNoLetterThatLayBesideIt) {
  Arrive(10110, [](protocol::UserLoginResultMessage& player) {
    FindOrAdd(player.ItemInfos, &ItemInfo::ItemID, ItemID::CharacterShopTicket)->Count = 10000;
  });
  Tap(kShopTab);
  const engine::Rect send = person->Find("m_buttonTen").WorldRect();
  Tap("m_buttonPercent");
  // The point lies just inside the edge of the button for ten letters, 6 units from its Min.Y, and
  // was read before the popup opened. Two taps are made: one may close the popup, but the other
  // must not send, so the tickets stay at 10000.
  TapOn({send.Center().X, send.Min.Y + 6}, 0.3f, 0.6f);
  EXPECT_FALSE(Ui().IsPopupOpened());
  EXPECT_EQ(Held(ItemID::CharacterShopTicket), 10000);
}

TEST_F(QuickThumb, SeesTheNewLevelThatFollowsTheIdleBox) {
  Start();
  ReachMainScene([](protocol::UserLoginResultMessage& player) {
    player.LastClearedStage = 10103;
    // Moving the last claim ten hours back gives the idle box something to pay out, and that
    // reward has to be enough for a new level.
    player.LastAutoBattleRewardClaimTime = player.LastAutoBattleRewardClaimTime - TimeSpan::FromHours(10);
  });
  Tap("m_autoBattleRewardImage");
  TapOn({0, -600}, 0.25f, 1);
  EXPECT_TRUE(Ui().IsOpen(UIType::kAccountLevelup));
}

// The lesson before this stage lets a finger drag one hero onto another.
TEST_F(QuickThumb, KeepsItsPartyThroughALesson) {
  Arrive(10101);
  TurnStoryOn();
  Tap(kPlay);
  person->Wait(0.5f);
  person->TapAt({});
  person->Wait(0.5f);
  // Eight seconds of taps on the fourth placement, through the lesson and after it. A tap taken
  // for a removal would leave fewer than five heroes.
  TapOn(PlaceOf("m_battlePreviewPlacements[3]"), 0.3f, 8);
  EXPECT_EQ(Placed().size(), 5U);
}

TEST_F(QuickThumb, GoesBackAndOpensNothingThatLiesThere) {
  Arrive(10105);
  Tap(kContentsTab);
  Tap("Bounties");
  // The second of these two taps falls on whatever the closed screen uncovers, which must not
  // react to it.
  TapOn(PlaceOf("m_closeButton"), 0.2f, 0.4f);
  EXPECT_TRUE(Ui().IsOpen(UIType::kContents));
  EXPECT_FALSE(Ui().IsPopupOpened()) << "the profile";

  Tap(kCampaignTab);
  Tap(kPlay);
  Fight();
  person->Wait(3);
  TapOn(PlaceOf(kOnwards), 0.2f, 1);
  EXPECT_TRUE(Ui().IsOpen(UIType::kCampaign)) << "a tab lies there";
}

// The connection is lost for good, and he hammers on "Try again".
TEST_F(QuickThumb, TriesAgainAsLongAsItTaps) {
  Arrive(10104);
  // Twenty failures are queued so that the connection does not recover after the first few
  // attempts.
  for (int i = 0; i < 20; ++i) server.Next({.What = GameServer::Fault::Kind::kFail});
  person->Tap(kPlay);
  person->Tap(kFight);
  person->WaitFor(kTryAgain);
  person->Wait(0.7f);
  // Empties the record of requests, so that the count at the end holds only those that the
  // hammering caused.
  TakeRequests();
  TapOn(PlaceOf(kTryAgain), 0.4f, 12);
  EXPECT_GE(TakeRequests().size(), 5U);
}

}  // namespace
