/*
 * Checks how a server counts missions by playing against it as a guest and reading the counts back
 * from a fresh login. The fixture holds the clock at a fixed time, joins one guest, changes the
 * stored account directly and logs in. Each test then sends requests, moves the held clock where a
 * day or week matters, and compares CountOf with an exact number. Clock, server and account are
 * shared by the steps of a test, so earlier requests and time jumps stay in effect for later ones.
 */
#include <gmock/gmock.h>

#include <functional>

#include "core/Clock.h"
#include "core/Records.h"
#include "gamedata/Enums.h"
#include "protocol/Battle.h"
#include "protocol/Growth.h"
#include "standin/Guest.h"
#include "standin/StaffDispatch.h"
#include "standin/server/Account.h"
#include "standin/server/ServerTables.h"

using namespace game;
using namespace protocol;

namespace {

// A rich player who has finished the first chapter, with three spare characters and a piece of equipment.
class MissionCounts : public ::testing::Test {
 protected:
  // The clock is held before the guest joins, so the account starts at noon on 1 May 2030, a
  // Wednesday. Equip needs the joined account, and the login comes last so that Me already holds
  // the added items and characters.
  MissionCounts() {
    Clock::Hold(DateTime::From(2030, 5, 1, 12));
    Player.Join();
    Server.Change("guest", [](server::Account& account) { Equip(*account.Player); });
    Me = Player.Login();
  }
  // The held clock is static state, so it must be let go or the next test would inherit it.
  ~MissionCounts() override { Clock::Release(); }

  static void Equip(UserLoginResultMessage& player) {
    player.LastClearedStage = 10110;
    for (std::int32_t item = 1; item <= 11; ++item) {
      if (item != ItemID::AccountEXP) FindOrAdd(player.ItemInfos, &ItemInfo::ItemID, item)->Count = 1'000'000;
    }
    for (const char* uid : {"a", "b", "c"}) {
      player.CharacterInfos.push_back(MakeRef(GameCharacterInfo{.UID = uid, .DataID = 1, .Grade = 2, .Level = 1}));
    }
    const auto piece = MakeRef(EquipmentInfo{.UID = "piece", .DataID = 10101, .Grade = 2});
    player.ItemInfos.push_back(MakeRef(ItemInfo{.ItemID = 10101, .Count = 1, .Equipment = piece}));
  }
  // Logs in again on each call, which also replaces Me with the current state. A result of -1
  // means the mission is not listed, while 0 means it is listed without progress.
  int CountOf(int missionID) {
    Me = Player.Login();
    for (const auto& group : Me->MissionGroupInfoList) {
      if (const auto mission = FindBy(group->MissionList, &MissionInfo::MissionID, missionID)) return mission->Count;
    }
    return -1;
  }

  // Marks the given log itself and returns the same reference, so a start request can be nested
  // inside its finish request.
  static Ref<PlayLogInfo> Won(const Ref<PlayLogInfo>& log) {
    log->IsPlayerWin = true;
    return log;
  }
  // The friendship has to be requested and accepted before the heart is sent. Me must be set,
  // since its UID names the requester.
  void SendAHeart() {
    Guest other(Server, "other");
    other.Join();
    const Text uid = other.Login()->UID;
    Player.Get(FriendAddRequest{uid});
    other.Get(FriendAcceptRequest{{Me->UID}, true});
    Player.Get(FriendSendLifeRequest{{uid}});
  }
  void FinishADispatch() {
    const auto dispatch = Player.Get(DispatchInfoRequest())->DispatchInfo->MissionList[0];
    StaffDispatch(*dispatch, Me->CharacterInfos, server::ServerTables(ProjectPath("content/LogicData")));
    Player.Get(DispatchStartRequest{{dispatch}});
    // From noon this leads to 04:00 on the next day, and whatever runs afterwards in the test
    // happens at that later time.
    Clock::Advance(TimeSpan::FromHours(16));
    Player.Get(DispatchFinishRequest{{dispatch->MissionUID}});
  }

  // Members are built in this order, and Player needs a finished Server.
  GameServer Server{SampleGame()};
  Guest Player{Server};
  Ref<UserLoginResultMessage> Me;
};

TEST_F(MissionCounts, EachKindOfPlayCountsForItsMission) {
  const std::pair<int, std::function<void()>> plays[] = {
      {104, [&] { Player.Get(EquipmentStrengthenReqeust{"piece"}); }},
      {105, [&] { Player.Get(CharacterShopBuyRequest{.CharacterShopID = 1}); }},
      {106,
       [&] {
         Player.Get(BountyFinishRequest{Won(Player.Get(BountyStartReqeust{1, 20101})->PlayLog)});
       }},
      {107, [&] { SendAHeart(); }},
      {108,
       [&] {
         Player.Get(ShopBuyRequest{Player.Get(ShopInfoRequest())->ShopList[0]->ShopID, 0});
       }},
      {109, [&] { FinishADispatch(); }},
      {207,
       [&] {
         Player.Get(CharacterStrengthenReqeust{{MakeRef(TargetMaterialInfo{"a", {"b", "c"}, 1})}});
       }},
      {210,
       [&] {
         Player.Get(InfiniteDungeonFinishRequest{Won(Player.Get(InfiniteDungeonStartReqeust{30, 30001})->PlayLog)});
       }},
  };
  // All plays use one account. The check for 0 just before each play shows that no earlier play
  // has counted for this mission.
  for (const auto& [mission, play] : plays) {
    EXPECT_EQ(CountOf(mission), 0) << mission;
    play();
    EXPECT_EQ(CountOf(mission), 1) << mission;
  }
}

TEST_F(MissionCounts, ABattleThatEndsOnTheNextDayCountsThere) {
  const auto log = Player.Get(BountyStartReqeust{1, 20101})->PlayLog;
  Clock::Advance(TimeSpan::FromDays(1));
  Player.Get(BountyFinishRequest{Won(log)});
  EXPECT_EQ(CountOf(106), 1);
  // Me is fresh here because CountOf has just logged in.
  EXPECT_EQ(Me->BountyInfo->Ticket, 2);
}

// The client reports several parties only once all of them have won.
TEST_F(MissionCounts, EachBattleOfSeveralPartiesCountsAlsoWhenItIsLost) {
  constexpr int kTwoParties = 10209;
  // With 10208 cleared, stage 10209 is the next one.
  Server.Change("guest", [](server::Account& account) { account.Player->LastClearedStage = kTwoParties - 1; });
  Player.Login();
  const auto fight = [&](DeckType deck) {
    return Player.Get(ChapterStartReqeust{.Chapter = 2, .Stage = kTwoParties, .DeckType = deck})->PlayLog;
  };
  // This battle is started but never reported, yet it counts. The two starts below bring the total
  // to 3, and their joint finish adds nothing.
  fight(DeckType::ChapterMultiParty01);
  EXPECT_EQ(CountOf(101), 1);
  const auto first = Won(fight(DeckType::ChapterMultiParty01));
  const auto second = Won(fight(DeckType::ChapterMultiParty02));
  Player.Get(ChapterMultiPartyFinishRequest{{first, second}});
  EXPECT_EQ(CountOf(201), 3);

  Player.Get(
      ChapterFinishRequest{Won(Player.Get(ChapterStartReqeust{.Chapter = 2, .Stage = kTwoParties + 1})->PlayLog)});
  EXPECT_EQ(CountOf(201), 4) << "a single party's battle counts once";
}

// There are thirty stages and seventy floors, and each can be won only once.
TEST_F(MissionCounts, NoMissionAsksForWhatCanNoLongerBeDone) {
  Server.Change("guest", [](server::Account& account) {
    account.Player->InfiniteDungeonInfo->ClearInfoList.clear();
    // Tower 30 lacks only floor 30030; the other four are cleared up to their tenth floor.
    for (const auto& [tower, floor] : {std::pair{30, 30029}, {31, 31010}, {32, 32010}, {33, 33010}, {34, 34010}}) {
      account.Player->InfiniteDungeonInfo->ClearInfoList.push_back(MakeRef(InfiniteDungeonClearInfo{tower, floor}));
    }
  });
  EXPECT_EQ(CountOf(210), 0) << "one floor is left";
  Player.Get(InfiniteDungeonFinishRequest{Won(Player.Get(InfiniteDungeonStartReqeust{30, 30030})->PlayLog)});
  // A single win lifts the count from 0 to 3, as no floor is left to win. It is read from the
  // finish answer, without a new login.
  EXPECT_EQ(FindBy(Player.Answer->UpdateInfo->MissionList, &MissionInfo::MissionID, 210)->Count, 3);

  EXPECT_EQ(CountOf(101), 0);
  Server.Change("guest", [](server::Account& account) { account.Player->LastClearedStage = 10310; });
  for (const auto& [mission, count] : {std::pair{101, 3}, {201, 20}, {301, 30}}) EXPECT_EQ(CountOf(mission), count);
  // Only 301 has its reward taken, so a week later it is gone while 309 is still listed.
  Player.Get(MissionRewardRequest{{301}});
  Clock::Advance(TimeSpan::FromDays(7));
  for (const int mission : {101, 201, 210, 301}) EXPECT_EQ(CountOf(mission), -1) << mission;
  EXPECT_EQ(CountOf(309), 20) << "it waits for the player to take its reward";
}

TEST_F(MissionCounts, AMissionShowsOnlyOnceItsContentIsOpen) {
  Clock::Advance(TimeSpan::FromDays(1));
  Server.Change("guest", [](server::Account& account) { account.Player->LastClearedStage = 10102; });
  EXPECT_EQ(CountOf(101), 0);
  EXPECT_EQ(CountOf(107), 0) << "hearts can be sent since the first stage, and all of them count";
  EXPECT_EQ(CountOf(106), -1);
}

}  // namespace
