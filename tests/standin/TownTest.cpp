/*
 * Plays town requests through a Guest against a GameServer in the same process and checks the
 * reasons, fees and rewards that come back. A test calls Join first, which builds the server and
 * the player and keeps the login answer in Me. After that, Change edits the stored account
 * directly to set up a situation, and the effect is read from the answers to later requests. The
 * fixture is made anew for each test, so no account carries over.
 */
#include <gmock/gmock.h>

#include <filesystem>
#include <map>
#include <optional>
#include <set>

#include "core/Clock.h"
#include "core/Records.h"
#include "engine/base/Files.h"
#include "model/Facilities.h"
#include "protocol/Battle.h"
#include "standin/Guest.h"
#include "standin/StaffDispatch.h"
#include "standin/server/Account.h"
#include "standin/server/ServerTables.h"
#include "support/DesignData.h"
#include "support/TempFolder.h"

using namespace game;
using namespace protocol;
using Reason = RequestErrorType;

namespace {

class TownServer : public ::testing::Test {
 protected:
  // Time stands still unless a test advances it, so results don't depend on when or how fast the
  // tests run. The destructor releases it, or later tests in this process would inherit the held
  // time.
  TownServer() { Clock::Hold(DateTime::From(2030, 5, 1, 12)); }
  ~TownServer() override { Clock::Release(); }

  // The player is built on the server, so the server has to exist first. Me is the answer to this
  // one login; Count logs in again to see what has changed since.
  void Join(const GameServer::Settings& settings = SampleGame()) {
    Server.emplace(settings);
    Player.emplace(*Server);
    Player->Join();
    Me = Player->Login();
  }
  void Change(const std::function<void(server::Account&)>& change) { Server->Change("guest", change); }
  // Sets the counts instead of adding to them, so a test can state what is left as 100'000 minus
  // the fees. Items the account lacks get an entry.
  void MakeRich() {
    Change([](server::Account& account) {
      for (const std::int32_t item : {4, 5, 8, 9})
        FindOrAdd(account.Player->ItemInfos, &ItemInfo::ItemID, item)->Count = 100'000;
    });
  }
  std::int64_t Count(std::int32_t itemID) {
    return FindOrAdd(Player->Login()->ItemInfos, &ItemInfo::ItemID, itemID)->Count;
  }
  // Ask yields the reason, which is Guest::kGood on success, where Get yields the reply itself.
  Reason Raise(FacilityType type) { return Player->Ask(FacilityLevelUpRequest{type}); }

  const server::ServerTables Data{ProjectPath("content/LogicData")};
  std::optional<GameServer> Server;
  std::optional<Guest> Player;
  Ref<UserLoginResultMessage> Me;
};

// The riches rule out a refusal for lack of money. With the hall at level 1 the farm can be raised
// once but not twice. Account level 2 lets the hall rise to 2, and that gives the farm room for
// one more level.
TEST_F(TownServer, TheAccountHoldsBackTheHallAndTheHallTheOthers) {
  Join();
  MakeRich();
  EXPECT_EQ(Raise(FacilityType::Facility), Reason::kFacilityLimited) << "everybody has a hall of level 1";
  EXPECT_EQ(Raise(FacilityType::Farm), Guest::kGood);
  EXPECT_EQ(Raise(FacilityType::Farm), Reason::kFacilityLimited);
  Change([](server::Account& account) { account.Player->Level = 2; });
  EXPECT_EQ(Raise(FacilityType::Facility), Guest::kGood);
  EXPECT_EQ(Raise(FacilityType::Farm), Guest::kGood);
}

// The list is replaced by a lone farm of level 2. The login inside levelOf adds the hall at level
// 1 and leaves the farm as it is, so the farm stands above its hall and can't be raised further.
TEST_F(TownServer, AnOldAccountWithoutAHallGetsOneWithItsNextLogin) {
  Join();
  Change([](server::Account& account) {
    account.Player->FacilityList = {MakeRef(FacilityInfo{.FacilityType = FacilityType::Farm, .Level = 2})};
  });
  const auto levelOf = [this](FacilityType type) { return FacilityLevelOf(Player->Login()->FacilityList, type); };
  EXPECT_EQ(levelOf(FacilityType::Facility), 1);
  EXPECT_EQ(levelOf(FacilityType::Farm), 2);
  MakeRich();
  EXPECT_EQ(Raise(FacilityType::Farm), Reason::kFacilityLimited);
}

TEST_F(TownServer, AThirdFeeIsNotTaken) {
  const TempFolder folder;
  auto settings = SampleGame();
  // The copy goes before the two writes: without an overwrite option it throws when a file of that
  // name is already there.
  std::filesystem::copy(settings.DesignData, folder.Path());
  settings.DesignData = folder.Path();
  engine::WriteFile(folder.Path() / "FacilityLevelData.xml",
                    DesignData::PropertyList("20 FacilityType=2 FeeIndex1=4 FeeAmount1=10 FeeIndex3=5 FeeAmount3=7"));
  engine::WriteFile(folder.Path() / "FacilityFarmData.xml", DesignData::PropertyList(R"(
      110 PerkType=11 LevelupItemIndex01=4 LevelupItemAmount01=20 LevelupItemIndex03=5 LevelupItemAmount03=7
      111 PerkType=11 PerkLevel=1)"));
  Join(settings);
  MakeRich();
  Player->Get(FacilityLevelUpRequest{FacilityType::Farm});
  Player->Get(FacilityPerkLevelUpRequest{FacilityType::Farm, 11});
  // The first fees are 10 for the level and 20 for the perk, together 30. The third fees, 7 and 7
  // of item 5, would show as 14 missing from the cash.
  EXPECT_EQ(Count(ItemID::Gold), 100'000 - 30);
  EXPECT_EQ(Count(ItemID::Cash), 100'000);
}

TEST_F(TownServer, ADispatchNeedsAFittingCharacterInEachSlot) {
  Join();
  // The mission asks for a character of realm 1 and grade 3, and for one of realm 2 and grade 2.
  Change([](server::Account& account) {
    // Both missions share one DispatchID and differ only in their UID, so the second can be tried
    // with the same characters after the first has started.
    account.Dispatch->MissionList = {MakeRef(DispatchMissionInfo{.MissionUID = "m", .DispatchID = 15}),
                                     MakeRef(DispatchMissionInfo{.MissionUID = "again", .DispatchID = 15})};
    account.Player->CharacterInfos[0]->Grade = 3;
  });
  // The numbers are places in the character list from the login, and slots are numbered from 0 in
  // the order given. {0, 2} puts character 0 in slot 0 and character 2 in slot 1.
  const auto start = [&](const char* uid, std::initializer_list<std::size_t> characters) {
    const auto mission = MakeRef(DispatchMissionInfo{.MissionUID = uid});
    for (std::int32_t slot = 0; const std::size_t place : characters) {
      mission->CharacterSlotList.push_back(MakeRef(DispatchCharacterSlotInfo{slot++, Me->CharacterInfos[place]->UID}));
    }
    return Player->Ask(DispatchStartRequest{{mission}});
  };
  // One character is too few for two slots and three are too many. Then a single slot is wrong at
  // a time: character 1 lacks the grade for slot 0, and character 3 has the wrong realm for slot
  // 1. The refusals must leave "m" open, since {0, 2} starts it afterwards.
  EXPECT_EQ(start("m", {0}), Reason::kCharacterMaterialCountInvalid);
  EXPECT_EQ(start("m", {0, 2, 1}), Reason::kCharacterMaterialCountInvalid);
  EXPECT_EQ(start("m", {1, 2}), Reason::kCharacterMaterialCharacterInvalid) << "the grade";
  EXPECT_EQ(start("m", {0, 3}), Reason::kCharacterMaterialCharacterInvalid) << "the realm";
  EXPECT_EQ(start("m", {0, 2}), Guest::kGood);
  EXPECT_EQ(start("again", {0, 2}), Reason::kCharacterNotExists) << "they are away";
}

// The perks have levels 1, 2 and 3, so a base of 20 becomes 21 for the weapon, 22 for the three
// pieces of clothing and 23 for the trinket. Different levels show which perk was applied.
TEST_F(TownServer, EachIndustryPerkRaisesWhatItsOwnKindOfEquipmentPays) {
  Join();
  Change([](server::Account& account) {
    // The perks are those for weapons, for clothes and for trinkets. Each level adds 5 per cent.
    account.Player->FacilityList = {
        MakeRef(FacilityInfo{.FacilityType = FacilityType::Industry,
                             .Level = 3,
                             .PerkList = {MakeRef(FacilityPerkInfo{1, 1}), MakeRef(FacilityPerkInfo{2, 2}),
                                          MakeRef(FacilityPerkInfo{3, 3})}})};
  });
  // A weapon, armour, gloves, boots and a trinket, each of which pays 20 without a perk.
  for (const auto& [item, exp] : {std::pair(10101, 21), {10111, 22}, {10121, 22}, {10131, 22}, {10141, 23}}) {
    // The UID is the same in each round, which relies on the dismantling having taken the previous
    // piece away.
    const auto piece = MakeRef(EquipmentInfo{.UID = "old", .DataID = item});
    Change([&](server::Account& account) {
      account.Player->ItemInfos.push_back(MakeRef(ItemInfo{.ItemID = piece->DataID, .Count = 1, .Equipment = piece}));
    });
    EXPECT_EQ(Player->Get(EquipmentDismantleReqeust{.TargetList = {"old"}})->RewardResult->ItemInfos[0]->Count, exp)
        << item;
  }
}

TEST_F(TownServer, ANewcomerCanStaffTheFirstMissionOfEveryList) {
  Join();
  for (int day = 0; day < 60; ++day) {
    const auto mission = Player->Get(DispatchInfoRequest())->DispatchInfo->MissionList[0];
    // Fills the slots of the received mission only; nothing is started, so the characters stay
    // free for the next round. Equal sizes mean that each slot found somebody.
    StaffDispatch(*mission, Me->CharacterInfos, Data);
    EXPECT_EQ(mission->CharacterSlotList.size(),
              Data.DispatchDataStorage()->GetDispatchData(mission->DispatchID)->Slots().size());
    // The clock doesn't move in this loop. Clearing the last check is what makes the next request
    // draw a new list.
    Change([](server::Account& account) { account.Dispatch->LastCheck = {}; });
  }
}

TEST_F(TownServer, TheFirstStagesPayForTheFarmAndTheFirstChapterForAPerk) {
  Join();
  // The log from the start goes back with the finish, marked as won. There is no MakeRich here, so
  // the farm and the perk have to be paid from what these stages give.
  const auto win = [&](std::int32_t first, std::int32_t last) {
    for (std::int32_t stage = first; stage <= last; ++stage) {
      const auto log = Player->Get(ChapterStartReqeust{.Chapter = 1, .Stage = stage})->PlayLog;
      log->IsPlayerWin = true;
      Player->Get(ChapterFinishRequest{log});
    }
  };
  win(10101, 10106);
  EXPECT_EQ(Raise(FacilityType::Farm), Guest::kGood) << "a lesson asks for it";
  win(10107, 10110);
  Player->Get(FacilityPerkLevelUpRequest{FacilityType::Farm, 11});
  EXPECT_GT(Count(ItemID::IndustryMaterial), 0);
  EXPECT_GT(Count(ItemID::ResearchMaterial), 0);
}

TEST_F(TownServer, DispatchesAndTheIdleBoxPayEveryMaterial) {
  Join();
  std::set<std::int32_t> rewards;
  std::map<std::int32_t, std::set<std::int32_t>> realmsByGrade;
  for (const auto& [id, row] : Data.DispatchDataStorage()->DispatchDataDict()) {
    rewards.insert(row.RewardIndex);
    realmsByGrade[row.Grade].insert(row.CharacterFaction01);
  }
  EXPECT_THAT(rewards, testing::IsSupersetOf({8, 9, 10, 11}));
  // Within each grade, the realms asked for in the first slot must come to four different ones.
  for (const auto& [grade, realms] : realmsByGrade) EXPECT_EQ(realms.size(), 4U) << grade;

  for (const std::int32_t stage : {10106, 10110, 10205, 10310}) {
    Change([=](server::Account& account) { account.Player->LastClearedStage = stage; });
    // Each round needs idle time of its own, as the reward of the round before has been collected.
    Clock::Advance(TimeSpan::FromMinutes(10));
    const auto items = Player->Get(ChapterAutoBattleRewardRequest())->RewardResult->ItemInfos;
    for (const std::int32_t material : {8, 9, 10, 11}) EXPECT_TRUE(FindBy(items, &ItemInfo::ItemID, material)) << stage;
  }
}

}  // namespace
