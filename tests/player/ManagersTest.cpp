/*
 * Checks the managers that work on top of the player's data: level sync, passes, the instance
 * dungeon, the arena, the guild and attendance. The fixtures put a known state into the account or
 * straight into a manager, and the tests then call the manager and read both sides. The managers
 * are single instances reached through Instance(), and they share objects with the account, so a
 * fixture's member often is the very object that a manager changes. Some values are derived, and
 * the tests call the matching update before they read them. Time moves when a test advances Clock.
 */
#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/StageMonsterData.h"
#include "player/LocalChanges.h"
#include "player/PlayerBattleServices.h"
#include "player/PlayerTest.h"
#include "player/UICharacterItemData.h"

using namespace game;

namespace {

// Sorted, the levels are 50, 45, 45, 40, 38 and then 38 and 10, so "a" to "e" are the five
// strongest. "g" and "a" start out in slots, of which "a" has no need.
class LevelSyncTest : public PlayerTest {
 protected:
  LevelSyncTest() {
    Login({.UID = "me",
           .CharacterInfos = {Character("g", 10), Character("f", 38), Character("e", 38), Character("d", 40),
                              Character("c", 45), Character("b", 45), Character("a", 50)},
           .LevelSyncList = {MakeRef(protocol::SyncCenterSlotInfo{.Slot = 1, .CharacterUID = "g"}),
                             MakeRef(protocol::SyncCenterSlotInfo{.Slot = 2, .CharacterUID = "a"})}});
    Sync().InitCharacterSyncLevel();
  }
  static LevelSyncManager& Sync() { return *LevelSyncManager::Instance(); }
  // SetLevel changes the character alone; LevelUpCheck then works out what that means for the
  // common level.
  static void RaiseTo(const char* uid, int level) {
    Owned(uid)->SetLevel(level);
    Sync().LevelUpCheck(uid);
  }
};

TEST_F(LevelSyncTest, TheFifthStrongestSetsTheLevel) {
  EXPECT_EQ(Sync().SyncLevel, 38);
  EXPECT_EQ(Owned("g")->Level(), 38);
  EXPECT_FALSE(Owned("a")->IsLevelSyncCharacter) << "the strongest need no slot";
  EXPECT_TRUE(Player().LevelSyncList[1]->CharacterUID.IsEmpty());
  // "f" and "e" are both at 38, but "e" counts among the five and "f" does not. "g" is refused
  // because it already has a slot.
  EXPECT_TRUE(Sync().IsSyncAbleCharacter("f"));
  for (const char* uid : {"e", "g"}) EXPECT_FALSE(Sync().IsSyncAbleCharacter(uid)) << uid;

  RaiseTo("e", 41);
  // The five are now 50, 45, 45, 41 and 40, so "d" sets the level.
  EXPECT_EQ(Sync().SyncLevel, 40);
  RaiseTo("f", 43);
  // With "f" at 43 the five are 50, 45, 45, 43 and 41, and "d" falls out.
  EXPECT_EQ(Sync().SyncLevel, 41);
  RaiseTo("a", 90);
  // Raising the strongest changes nothing, since the fifth place is still at 41.
  EXPECT_EQ(Sync().SyncLevel, 41);
  EditPlayer().RemoveCharacter("a");
  // Removing a character updates the level without a LevelUpCheck: "d" moves up to fifth place at
  // 40, and "g" in its slot follows down.
  EXPECT_EQ(Sync().SyncLevel, 40);
  EXPECT_EQ(Owned("g")->Level(), 40);
}

TEST_F(LevelSyncTest, AFreedSlotRests) {
  Sync().UpdateSlotCharacter(1, {});
  // Out of the slot, "g" is back at its own level. The slot stays closed for an hour.
  EXPECT_EQ(Owned("g")->Level(), 10);
  EXPECT_EQ(Player().LevelSyncList[0]->DelayTime, kNoon + TimeSpan::FromHours(1));
  // The login gave slots 1 and 2, so slot 3 has to be unlocked before "f" can take it.
  Sync().SlotUnlock(3);
  Sync().UpdateSlotCharacter(3, "f");
  EXPECT_TRUE(Owned("f")->IsLevelSyncCharacter);
}

TEST_F(LevelSyncTest, BeyondTheLimitTheLevelGrowsByItself) {
  EditPlayer().ResonatingLevelInfo = MakeRef(protocol::SyncCenterResonatingLevelInfo{.Level = 260});
  for (int kind = 0; kind < 5; ++kind) Player().TempCharacterInfos[static_cast<std::size_t>(kind)]->SetGrade(10);
  Sync().InitCharacterSyncLevel();
  // Here the level comes from ResonatingLevelInfo and not from the fifth strongest, so even "a"
  // can use a slot.
  EXPECT_EQ(Owned("g")->Level(), 260);
  EXPECT_TRUE(Sync().IsSyncAbleCharacter("a"));
  EXPECT_EQ(Sync().SyncExceedMaxLevel, 0) << "five characters, but of one kind";
  // Five different data ids make the five count. The maximum is derived, so it has to be updated
  // afterwards.
  for (int kind = 0; kind < 5; ++kind) Player().TempCharacterInfos[static_cast<std::size_t>(kind)]->SetDataID(kind);
  Sync().UpdateUnLimitCharacterMaxLevel();
  EXPECT_EQ(Sync().SyncExceedMaxLevel, 285);

  EditPlayer().UpdateResonationgLevel(1);
  // One point is not enough for a level; the second completes it and brings EXP back to 0.
  EXPECT_EQ(Sync().SyncLevel, 260);
  EditPlayer().UpdateResonationgLevel(1);
  EXPECT_EQ(Sync().SyncLevel, 261);
  EXPECT_EQ(Player().ResonatingLevelInfo->EXP, 0);
}

TEST_F(PlayerTest, FourCharactersSetNoCommonLevel) {
  LevelSyncManager& sync = *LevelSyncManager::Instance();
  const auto grant = [](const char* uid) {
    EditPlayer().GiveReward(MakeRef(protocol::RewardResultInfo{.CharacterInfos = {Character(uid, 3)}}), false, false);
  };
  sync.InitCharacterSyncLevel();
  for (const char* uid : {"a", "b", "c", "d"}) {
    grant(uid);
    sync.LevelUpCheck(uid);
    EXPECT_EQ(sync.SyncLevel, 0);
  }
  // The fifth character completes the group, and with all at level 3 the common level becomes 3.
  grant("e");
  sync.LevelUpCheck("e");
  EXPECT_EQ(sync.SyncLevel, 3);
}

class PassTest : public PlayerTest {
 protected:
  PassTest() {
    // Pass is initialised before this body runs and is shared with the list, so a test that writes
    // to it changes the player's own pass.
    EditPlayer().PassList = {Pass, MakeRef(protocol::PassInfo{.PassID = 1}), MakeRef(protocol::PassInfo{.PassID = 5})};
  }
  static PassManager& Passes() { return *PassManager::Instance(); }
  void SetGuage(int guage) {
    Pass->Guage = guage;
    // The index reached follows from the gauge, so it is updated after each change.
    Passes().UpdateCurrentPassIndex(Pass->PassID);
  }

  Ref<protocol::PassInfo> Pass = MakeRef(protocol::PassInfo{.PassID = 2});
};

TEST_F(PassTest, RewardsRepeatBeyondTheLastTier) {
  // The tier with index 21 opens at exactly 50. It has a free and a premium reward, and it counts
  // as open until both are taken.
  SetGuage(49);
  EXPECT_FALSE(PassManager::UpdateRepeatPassGetItem(2));
  SetGuage(50);
  EXPECT_TRUE(PassManager::UpdateRepeatPassGetItem(2));
  Passes().AddPassReward(2, 21, protocol::PassRewardType::kFree);
  EXPECT_TRUE(PassManager::UpdateRepeatPassGetItem(2)) << "the premium reward is still there";
  Passes().AddPassReward(2, 21, protocol::PassRewardType::kPremium);
  EXPECT_FALSE(PassManager::UpdateRepeatPassGetItem(2));

  SetGuage(119);
  EXPECT_TRUE(Passes().IsLastPassIndexDict.At(2));
  // Being at the last tier is not enough for a repeat reward; the first one is due at 120.
  EXPECT_FALSE(Passes().IsRepeatRewardReady(2));
  SetGuage(120);
  EXPECT_TRUE(PassManager::UpdateRepeatPassGetItem(2));
  SetGuage(165);
  Passes().UpdateRepaetReward(2, true);
  // Repeat rewards come every 20 points, and one call takes all that are due: 165 is rounded down
  // to 160. At 179 the next is not complete, and 160 + 20 = 180 makes it ready.
  EXPECT_EQ(Pass->ReceivedRepeatRewardGuage, 160);
  SetGuage(179);
  Passes().UpdateRepaetReward(2, true);
  EXPECT_EQ(Pass->ReceivedRepeatRewardGuage, 160);
  EXPECT_FALSE(Passes().IsRepeatRewardReady(2));
  SetGuage(180);
  EXPECT_TRUE(Passes().IsRepeatRewardReady(2));
}

TEST_F(PassTest, TheChapterTellsThePassInProgress) {
  // Chapter 10 is the last one with index 0, and 11 the first with index 1. Later chapters such as
  // 25 stay there.
  for (const auto& [chapter, expected] : {std::pair(7, 0), std::pair(10, 0), std::pair(11, 1), std::pair(25, 1)}) {
    EditPlayer().CurrentChapter = chapter;
    EXPECT_EQ(Passes().GetPassEnableIndex(true), expected) << chapter;
  }
}

class DungeonTest : public PlayerTest {
 protected:
  DungeonTest() {
    // This run ends exactly at the time the test starts, which already counts as over, so Running
    // has to be the one chosen.
    auto expired = MakeRef(protocol::InstanceDungeonInfo{.ExpireTime = kNoon});
    Login({.UID = "me", .CharacterInfos = {Character("a", 1)}, .InstanceDungeonList = {expired, Running}});
    // The manager outlives a single test, so it starts over before it reads the new account's
    // list.
    Run().StartOver();
    Run().UpdateInstanceDungeonList();
  }
  static InstanceDungeonManager& Run() { return *InstanceDungeonManager::Instance(); }
  static Ref<protocol::InstanceCharacterInfo> Recruit(const char* uid) {
    return MakeRef(protocol::InstanceCharacterInfo{.UID = uid, .DataID = 1203, .StageInfoDataID = 10110, .Pos = 1});
  }
  static Ref<protocol::InstanceCharacterPlayInfo> State(const char* uid, float hp) {
    // Zero health and IsDead go together, as in a real result.
    return MakeRef(protocol::InstanceCharacterPlayInfo{.UID = uid, .RemianHP = hp, .IsDead = hp == 0});
  }

  Ref<protocol::InstanceDungeonInfo> Running = MakeRef(protocol::InstanceDungeonInfo{
      .ExpireTime = kNoon + TimeSpan::FromDays(1), .CampCharacterList = {Recruit("recruit")}});
};

TEST_F(DungeonTest, RecruitsFightLikeTheOwned) {
  ASSERT_EQ(Run().InstanceDungeonInfo, Running);
  const CampCharacter* recruit = Run().GetInstanceCampCharacterInfos("recruit");
  ASSERT_TRUE(recruit);
  EXPECT_EQ(recruit->Equipment.front()->ItemID(), 504) << "the set's piece for its kind";
  const auto roster = InstanceDungeonManager::GetInstanceCharacterItemDatas();
  ASSERT_EQ(roster.size(), 2U);
  // Recruits come before the player's own characters.
  EXPECT_EQ(roster[0]->TempCharacterInfo->UID(), "recruit");

  EditPlayer().DeckList = {Deck(protocol::DeckType::InstanceDungeon, {"a", "recruit"})};
  // "a" is dead before the deck is applied, so it is taken out of the line-up. "recruit" keeps
  // index 1 and does not move up into the free place.
  Run().SetInstanceCharacterPlayInfo({State("a", 0)});
  UpdateInstanceEquipState(protocol::DeckType::InstanceDungeon);
  EXPECT_EQ(Owned("a")->EquipIndex, -1);
  EXPECT_FALSE(Owned("a")->IsEquip);
  EXPECT_EQ(recruit->Character->TempCharacterInfo->EquipIndex, 1);
}

TEST_F(DungeonTest, StatesAreCarriedFromBattleToBattle) {
  // An item cannot affect a character that has no state yet, and it must not create one either.
  Run().SelectItemAffectedCharacter({State("a", 1)});
  EXPECT_FALSE(Run().GetCharacterPlayInfo("a"));
  Run().SetInstanceCharacterPlayInfo({State("a", 0.5F), State("enemy", 0.1F)});
  // States are merged by UID: this list lacks "enemy", whose 0.1 from the battle before has to
  // remain.
  Run().SetInstanceCharacterPlayInfo({State("a", 0)});
  EXPECT_TRUE(Run().IsDeadCharacter("a"));
  EXPECT_EQ(BattleServicesOfPlayer().CarriedState("enemy")->RemianHP, 0.1F);
  // An item's effect replaces the stored state, so health of 1 brings "a" back, and the list still
  // holds two entries.
  Run().SelectItemAffectedCharacter({State("a", 1)});
  EXPECT_FALSE(Run().IsDeadCharacter("a"));
  EXPECT_EQ(Running->InstanceChracterPlayList.size(), 2U);
}

TEST_F(DungeonTest, OfOffersOneIsTaken) {
  const auto item =
      MakeRef(protocol::InstanceItemnInfo{.InstanceItemID = 1, .TargetType = protocol::InstanceItemTargetType::kFront});
  const auto useless = MakeRef(protocol::InstanceItemnInfo{.InstanceItemID = 2});
  Run().SetClearItemAndCharacter({item, useless}, {Recruit("x"), Recruit("y")});
  // Both offered characters are built first so that they can be looked up. Choosing "y" then
  // removes "x".
  for (const auto& offered : Running->CampCharacterSelectList) Run().CreateInstanceCampCharacter(*offered);
  Run().SelectInstanceItem(1);
  Run().SelectInstanceCampCharacter("y");
  EXPECT_EQ(Running->LastClearedStage, 2);
  EXPECT_EQ(Running->InstanceItemList, (List<Ref<protocol::InstanceItemnInfo>>{item}));
  EXPECT_FALSE(Run().GetInstanceCampCharacterInfos("x"));
  EXPECT_TRUE(Run().GetInstanceCampCharacterInfos("y"));

  const auto row = Tables->CharacterDataStorage()->GetCharacterData(1203);
  EXPECT_EQ(Model().DungeonItemBuffs(*row, 1).At(9), 1.5F);
  for (const int line : {0, 2}) EXPECT_TRUE(Model().DungeonItemBuffs(*row, line).IsEmpty());
}

TEST_F(PlayerTest, AnArenaOpponentCountsWithAllThatIsKnownOfHim) {
  ArenaManager& arena = *ArenaManager::Instance();
  List<Ref<protocol::ItemInfo>> items;
  const auto piece = MakeRef(protocol::EquipmentInfo{.DataID = 501, .EquipedCharacterUID = "theirs"});
  arena.SetCurrentArenaMatch(protocol::ArenaStartType::kRevenge, "", protocol::ArenaPriceType::KFree);
  // Without the opponent's data no power can be given, so the result is 0.
  EXPECT_EQ(arena.CurrentArenaGetCombatPower(*Character("theirs", 2), items), 0);
  arena.SetCurrentRevengePlayerInfo(MakeRef(protocol::PlayerInfo{
      .Nickname = "Rival",
      .Level = 9,
      .Encyclopedia = MakeRef(protocol::EncyclopediaInfo{.Level = 2}),
      .EquipmentList = {piece, MakeRef(protocol::EquipmentInfo{.DataID = 501, .EquipedCharacterUID = "other"})}}));
  EXPECT_EQ(arena.CurrentArenaGetCombatPower(*Character("theirs", 2), items), 250);
  // The list is filled by the call, with the piece worn by "theirs" and not the one worn by
  // "other".
  EXPECT_EQ(items.size(), 1U);
  EXPECT_EQ(BattleServicesOfPlayer().ArenaOpponent()->Nickname, "Rival");

  // The deck index counts from zero, so 2 means the third deck. A normal arena has one deck and
  // ignores the index, and an invalid type falls back to the Chapter deck.
  EXPECT_EQ(arena.GetArenaDeckType(true, 2, ArenaType::kGlobal), protocol::DeckType::ArenaAttackGlobalMulty03);
  EXPECT_EQ(arena.GetArenaDeckType(false, 4, ArenaType::kNormal), protocol::DeckType::ArenaDefence);
  EXPECT_EQ(arena.GetArenaDeckType(true, 0, ArenaType::kInvalid), protocol::DeckType::Chapter);
}

class GuildTest : public PlayerTest {
 protected:
  // The assignment inside the call gives the manager its guild and passes the same object on.
  // Tests can therefore follow the changes through Info.
  GuildTest() { Guild().InitGuildUserInfos(Guild().GuildInfo = Info, true); }
  static GuildManager& Guild() { return *GuildManager::Instance(); }
  static void Contribute(int points) {
    Guild().UpdateContribution(MakeRef(protocol::MissionPointInfo{.Point = points}));
  }

  Ref<protocol::GuildInfo> Info = MakeRef(protocol::GuildInfo{.UID = "guild", .Name = "Owls", .Level = 1});
};

TEST_F(GuildTest, ContributionsHaveADailyLimit) {
  Contribute(60);
  EXPECT_EQ(Info->Level, 2);
  // 60 points less the 50 of the first level leave 10.
  EXPECT_EQ(Info->Exp, 10) << "one level at a time";
  Contribute(60);
  Contribute(60);
  // Of the second 60 points 40 still count, and of the third none: 60 + 40 = 100. The next day's 5
  // start a new daily sum but add to the lasting one, which reaches 105.
  EXPECT_EQ(Info->TotalContribution, 100);
  Clock::Advance(TimeSpan::FromDays(1));
  Contribute(5);
  EXPECT_EQ(Player().GuildUserInfo->DailyContribution, 5);
  EXPECT_EQ(Player().GuildUserInfo->Contribution, 105);
}

TEST_F(GuildTest, MembersComeAndGo) {
  const auto member = [](const char* uid) { return MakeRef(protocol::GuildUserInfo{.UID = uid}); };
  const auto player = [](const char* uid) { return MakeRef(protocol::PlayerInfo{.UID = uid}); };
  Guild().JoinRquestPlayerList = {player("new"), player("failed")};
  Guild().AcceptJoinRequests({"new", "failed"}, {"failed"});
  // The player and "new" make 2. The request that failed stays in the list and the accepted one
  // leaves it.
  EXPECT_EQ(Info->MemberCount, 2);
  ASSERT_EQ(Guild().JoinRquestPlayerList.size(), 1U);
  EXPECT_EQ(Guild().JoinRquestPlayerList[0]->UID, "failed");

  EXPECT_FALSE(Guild().IsGuildUserListFresh("guild"));
  // The two lists differ in order and are matched by UID. "gone" has no player info and is left
  // out, so one member remains after the kick below.
  Guild().UpdateGuildUserInfos("guild", {player("me"), player("new")}, {member("new"), member("gone"), member("me")});
  // While this flag is set, the list would not pass as fresh.
  Guild().IsGuildUserListForceUpdate = false;
  EXPECT_TRUE(Guild().IsGuildUserListFresh("guild"));
  Guild().LeaderDelegate("new");
  // Handing over the lead changes both sides: "new" becomes leader and the player an ordinary
  // member, who no longer holds any join requests.
  EXPECT_EQ(Guild().GetMyGuildUserInfo("new")->GuildUserInfo->GuildPosition, protocol::GuildPosition::Leader);
  EXPECT_EQ(Player().GuildUserInfo->GuildPosition, protocol::GuildPosition::Member);
  EXPECT_TRUE(Guild().JoinRquestPlayerList.empty());
  Guild().KickUser("new");
  EXPECT_EQ(Guild().GetGuildUserInfoList("guild")->size(), 1U);
  EXPECT_EQ(Info->MemberCount, 1);
  Clock::Advance(TimeSpan::FromSeconds(61));
  EXPECT_FALSE(Guild().IsGuildUserListFresh("guild"));

  EXPECT_EQ(Player().GuildName, "Owls");
  Guild().JoinRquestPlayerList = {player("late")};
  Guild().LeaveGuildProcess();
  EXPECT_TRUE(Guild().JoinRquestPlayerList.empty());
  EXPECT_EQ(Player().GuildName, "");
  // The player's guild record itself stays; its guild id is emptied and its date is set to the
  // time of leaving.
  EXPECT_TRUE(Player().GuildUserInfo->GuildUID.IsEmpty());
  EXPECT_EQ(Player().GuildUserInfo->JoinDateTime, TimeUtility::ServerBaseUtcNow());
}

TEST_F(PlayerTest, AttendanceGivesEachDayOnceAndThenTheBonus) {
  using State = AttendanceManager::AttendanceState;
  AttendanceManager& attendance = *AttendanceManager::Instance();
  EXPECT_FALSE(attendance.AnyItemGetAble(12));
  const auto info = attendance.GetOrAddAttendanceInfo(12);
  info->Day = 2;
  // On day 2, a missed day 1 can still be taken, day 2 is the current one and day 3 is closed.
  EXPECT_EQ(attendance.GetAttendanceState(12, 1), State::GetAble);
  EXPECT_EQ(attendance.GetAttendanceState(12, 2), State::Current);
  EXPECT_EQ(attendance.GetAttendanceState(12, 3), State::Disable);
  for (const int day : {1, 2}) attendance.GetAttendanceItem(12, day);
  EXPECT_EQ(attendance.GetAttendanceState(12, 2), State::AlreadyGet);
  EXPECT_FALSE(attendance.AnyItemGetAble(12));
  info->Day = 3;
  attendance.GetAttendanceItem(12, 3);
  // With all three days taken the bonus becomes available, and it is the last thing left to take.
  EXPECT_EQ(attendance.GetLastAttendanceState(12), State::Current);
  EXPECT_TRUE(attendance.AnyItemGetAble(12));
  attendance.GetAttendanceItem(12, AttendanceManager::kBonusDay);
  EXPECT_FALSE(attendance.AnyItemGetAble(12));
}

}  // namespace
