/*
 * Checks how a player's progress moves on when stages, bounties, towers, dispatches and missions
 * are finished. Tests change the state through EditPlayer() and Stage() and read the results from
 * Player() and Stage(). Several clears also fill a pass as a side effect, so those tests keep
 * their own Ref to the pass and watch its gauge. The expected numbers come from the tables of
 * PlayerTest.
 */
#include "gamedata/tables/StageInfoData.h"
#include "player/LocalChanges.h"
#include "player/PlayerTest.h"
#include "protocol/growth/Dispatch.h"

using namespace game;
using protocol::DeckType;

namespace {

class ProgressTest : public PlayerTest {};

// A stage's number holds its chapter and its place there: 10107 is stage 7 of chapter 1, so stage
// 8 comes next. Chapter 1 has ten stages, so 10110 leads on to 2-1. After 10510, the limit in
// GameConstants, the player stays at 5-10. The gauge holds the finished chapters: 0, 1, then 5.
// The cases share one pass and their order matters, as the last shows that a player with nothing
// cleared doesn't lose the 5.
TEST_F(ProgressTest, TheNextStageFollowsTheLastOneCleared) {
  const auto pass = MakeRef(protocol::PassInfo{.PassID = 1});
  EditPlayer().PassList = {pass};
  struct Case {
    int LastCleared, Chapter, Stage, PassGuage;
  };
  for (const Case& expected : {Case{10107, 1, 8, 0}, Case{10110, 2, 1, 1}, Case{10510, 5, 10, 5}, Case{0, 1, 1, 5}}) {
    EditPlayer().LastClearedStage = expected.LastCleared;
    EditPlayer().UpdateCurrentStageInofs();
    EXPECT_EQ(Player().CurrentChapter, expected.Chapter) << expected.LastCleared;
    EXPECT_EQ(Player().CurrentStageNum, expected.Stage) << expected.LastCleared;
    EXPECT_EQ(pass->Guage, expected.PassGuage) << expected.LastCleared;
  }
}

// The stage has PartyCount=3, so a win returns true once all three parties have won, in whatever
// order. After 0 and 2 have won, the current party is 1, the one still to fight. The cleared list
// keeps the order of the wins, while a log lies at its party's own index and carries that index as
// TypeID, though win hands in empty logs.
TEST_F(ProgressTest, PartiesWinOneAfterAnother) {
  const auto win = [](int party) {
    Stage().SetCurrentPartyIndex(party);
    return Stage().SetClearPartyStage(MakeRef<protocol::PlayLogInfo>());
  };
  Stage().SetCurrentStage(StageType::kChapter, 10107, 0, false);
  EXPECT_EQ(Stage().PartyStagePlayLogList.size(), 3U);
  EXPECT_FALSE(win(0));
  EXPECT_FALSE(win(2));
  EXPECT_EQ(Stage().CurrentPartyStageIndex, 1);
  EXPECT_TRUE(win(1));
  EXPECT_EQ(Stage().ClearedPartyStageList, (List<int>{0, 2, 1}));
  EXPECT_EQ(Stage().PartyStagePlayLogList[2]->TypeID, 2);

  // Table rows play no part for an arena: the row of 10107 stays in place. Whether it is fought in
  // parties follows from the number passed in, 2 for parties and 1 for a single one.
  const Row<StageInfoData> before = Stage().StageInfoData;
  Stage().SetCurrentStage(StageType::kArena, 2, 0, true);
  EXPECT_TRUE(Stage().isPartyStage);
  EXPECT_EQ(Stage().StageInfoData, before);
  Stage().SetCurrentStage(StageType::kArena, 1, 0, true);
  EXPECT_FALSE(Stage().isPartyStage);
}

// 10305 is read as chapter 3, stage 5. The row of 20307 has no chapter, so the 03 in its key and
// the 7 come from the digits of its number; the key keeps the leading zero and the number drops
// it.
TEST_F(ProgressTest, StagesAreCalledByTheirNumber) {
  const auto name = [this](int id) {
    return StageManager::GetStageName(*Tables->StageInfoDataStorage()->GetStageInfoData(id));
  };
  EXPECT_EQ(name(10305).Key, "stagename_main");
  EXPECT_EQ(name(10305).Number, "3-5");
  EXPECT_EQ(name(20307).Key, "stagename_bounty_03");
  EXPECT_EQ(name(20307).Number, "7");
  EXPECT_EQ(name(20407).Key, "");
}

// Character a stands in the decks of party 0 and party 1, and "?" belongs to nobody, so it is left
// out of the party.
TEST_F(ProgressTest, OnlyAPresetTakesCharactersFromAnotherParty) {
  Login({.UID = "me",
         .CharacterInfos = {Character("a", 1), Character("b", 1), Character("c", 1)},
         .DeckList = {Deck(DeckType::ChapterMultiParty01, {"a"}), Deck(DeckType::ChapterMultiParty02, {"a", "b", "?"}),
                      Deck(DeckType::Preset01, {"c", "a"})}});
  List<Ref<TempCharacterInfo>> party;
  Stage().SetCurrentStage(StageType::kChapter, 10107, 0, false);
  UpdateEquipState(DeckType::ChapterMultiParty01, party, false);
  Stage().SetCurrentPartyIndex(1);
  UpdateEquipState(DeckType::ChapterMultiParty02, party, false);
  EXPECT_EQ(party, (List<Ref<TempCharacterInfo>>{Owned("a"), Owned("b")}));
  // EquipIndex counts through all parties, five places to each: b is at position 1 of party 1, so
  // 5 * 1 + 1 = 6. Character a is listed in this party too, but keeps place 0 in the first one.
  EXPECT_EQ(Owned("a")->EquipIndex, 0);
  EXPECT_EQ(Owned("b")->EquipIndex, 6);

  // A preset does take a out of party 0: at position 1 of party 1 it now has 6, the place that b
  // held. As b is not in the preset, it is set free.
  UpdateEquipState(DeckType::Preset01, party, true);
  EXPECT_EQ(party, (List<Ref<TempCharacterInfo>>{Owned("c"), Owned("a")}));
  EXPECT_EQ(Owned("a")->EquipIndex, 6);
  EXPECT_FALSE(Owned("b")->IsEquip);
}

// A check at 4:59 is out of date after 5:00 of the same day, a check at 5:00 sharp only after 5:00
// of the next. At the very moment of the reset nothing is due yet; the smallest step past it makes
// the difference. A player who was never checked, with the earliest date, is due at once.
TEST_F(ProgressTest, DailyCountersStartOverJustAfterTheReset) {
  struct Case {
    DateTime LastCheck, DueAfter;
  };
  const DateTime reset = DateTime::From(2024, 3, 7, 5);
  for (const Case& expected :
       {Case{reset - TimeSpan::FromMinutes(1), reset}, Case{reset, reset + TimeSpan::FromDays(1)}}) {
    Clock::Hold(expected.DueAfter);
    TimeUtility::SetServerBaseTime(expected.DueAfter);
    EXPECT_FALSE(Player().IsDailyResetDue(expected.LastCheck));
    Clock::Advance({1});
    EXPECT_TRUE(Player().IsDailyResetDue(expected.LastCheck));
  }
  EXPECT_TRUE(Player().IsDailyResetDue(DateTime::Min()));
}

// States are 0 for cleared, 1 for open and 2 for locked. GetBountyStageState takes the place in
// LevelStages, whereas ClearBountyStage takes the stage's own number, so place 1 is stage 802.
TEST_F(ProgressTest, BountyStagesOpenOneByOne) {
  const auto states = [] {
    List<int> result;
    for (int stage = 0; stage < 3; ++stage) result.push_back(static_cast<int>(Player().GetBountyStageState(8, stage)));
    return result;
  };
  EXPECT_EQ(states(), (List<int>{1, 2, 2}));
  EditPlayer().ClearBountyStage(8, 801);
  EXPECT_EQ(states(), (List<int>{0, 1, 2}));
  // Clearing 801 again must not open a further stage, and 803 can't be cleared while 802 is still
  // open.
  for (const int replayedOrLocked : {801, 803}) EditPlayer().ClearBountyStage(8, replayedOrLocked);
  EXPECT_EQ(states(), (List<int>{0, 1, 2}));
  EditPlayer().ClearBountyStage(8, 802);
  EXPECT_EQ(states(), (List<int>{0, 0, 1}));
}

// SubCampaignCharacterSurvive=[1,3,5] gives a star for each number of survivors reached: 4
// survivors reach 1 and 3, so two stars. The stars are counted from PlayLog, which must therefore
// be in place before the clear. A later win with one survivor is worth a single star, but the
// three already won remain.
TEST_F(ProgressTest, StarsCountSurvivorsAndNeverFall) {
  const auto win = [](int survivors) {
    EditPlayer().PlayLog = MakeRef<protocol::PlayLogInfo>();
    Player().PlayLog->Player = MakeRef<protocol::PlayLogUserInfo>();
    for (int fighter = 0; fighter < 5; ++fighter) {
      Player().PlayLog->Player->GameCharacterLogInfoList.push_back(
          MakeRef(protocol::PlayLogGameCharacterInfo{.IsDead = fighter >= survivors}));
    }
    EditPlayer().ClearSendSubCampaignChapter(1, 40101);
    return Player().GetSubCampaignChapterStageStarValue(1, 40101);
  };
  EXPECT_EQ(win(0), 0);
  EXPECT_EQ(win(4), 2);
  EXPECT_EQ(win(5), 3);
  EXPECT_EQ(win(1), 3);
  // This holds the stars from before the latest win: 3 from the win with five survivors, not the 2
  // before that.
  EXPECT_EQ(Stage().PreSubCampaignChapterStageStar, 3);
  EXPECT_EQ(Player().GetSubCampaignStarValue(1), 3);
}

// InfinityDungeonClearLimit=2 gives two tickets a day, and the kInfinite tower leaves both. Its
// one clear takes the gauge from 0 to 12, so the gauge follows the stage reached and doesn't count
// clears.
TEST_F(ProgressTest, OnlyRealmTowersTakeTickets) {
  const auto pass = MakeRef(protocol::PassInfo{.PassID = 3});
  EditPlayer().PassList = {pass};
  EditPlayer().ClearInfinityDungeonStage(StageType::kInfinite, 30012);
  EXPECT_EQ(Player().InfiniteDungeonInfo->Ticket, 2);
  EXPECT_EQ(pass->Guage, 12);
  // With no tickets left, the new day must be noticed before the ticket is taken: 0 becomes 2,
  // then 1. The other way round would end at 2.
  Player().InfiniteDungeonInfo->Ticket = 0;
  Clock::Advance(TimeSpan::FromDays(1));
  EditPlayer().ClearInfinityDungeonStage(StageType::kVoziv, 32001);
  EXPECT_EQ(Player().InfiniteDungeonInfo->Ticket, 1) << "the new day's tickets, less one";
  EXPECT_EQ(Player().GetInfiniteDungeonLastClearStage(StageType::kVoziv), 32001);
}

// DispatchCharacters is built from the slots of the missions and has to shrink along with them. A
// mission UID that nobody knows is passed over and doesn't stop the others.
TEST_F(ProgressTest, FinishedDispatchesSetTheirCharactersFree) {
  using namespace protocol;
  const auto mission = [](const char* uid, const char* character) {
    return MakeRef(DispatchMissionInfo{
        .MissionUID = uid, .CharacterSlotList = {MakeRef(DispatchCharacterSlotInfo{.CharacterUID = character})}});
  };
  EditPlayer().InitDispatchInfo(MakeRef(DispatchInfo{.MissionList = {mission("1", "a"), mission("2", "b")}}));
  EditPlayer().CompleteDispatch({"1", "unknown"});
  EXPECT_EQ(Player().DispatchCharacters, List<std::string>{"b"});
  EXPECT_EQ(Player().DispatchInfo->MissionList.size(), 1U);
}

// Adds empty groups for the two types of mission that the tests use, as the plain login brings
// none.
class MissionTest : public PlayerTest {
 protected:
  MissionTest() {
    for (const auto type : {protocol::MissionType::Daily, protocol::MissionType::Achievement}) {
      EditPlayer().MissionGroupInfoList.push_back(MakeRef(protocol::MissionGroupInfo{.Type = type}));
    }
  }
  static Ref<protocol::MissionInfo> Mission(int id, int count, bool isClear = false) {
    return MakeRef(protocol::MissionInfo{.MissionID = id, .Count = count, .IsClear = isClear});
  }
  // The id of the mission that a battle's result shows, 0 for none.
  static int Shown(const List<Ref<protocol::MissionInfo>>& missions) {
    EditPlayer().UpdateMissionList(missions);
    const auto mission = Player().GetBattleResultMission();
    return mission ? mission->MissionID : 0;
  }
};

// All three missions in the table have ClearIndex=4. In the first line mission 1 is already
// claimed, so 3 of 4 beats 1 of 4. With equal progress the earlier mission is shown, and a count
// of 8 is no nearer to the end than 4. Mission 99 has no row and is passed over. UpdateMissionList
// replaces what was there, or mission 2 from the third line would still show up in the fourth.
TEST_F(MissionTest, TheResultShowsTheMissionNearestToItsEnd) {
  EXPECT_EQ(Shown({Mission(1, 4, true), Mission(2, 1), Mission(3, 3)}), 3);
  EXPECT_EQ(Shown({Mission(1, 4, true), Mission(2, 0), Mission(3, 0)}), 2);
  EXPECT_EQ(Shown({Mission(1, 4), Mission(2, 8)}), 1) << "the first one done";
  EXPECT_EQ(Shown({Mission(1, 4, true), Mission(99, 1)}), 0);
}

// The daily missions add 30 + 25 = 55 to the pass. The achievement's 9 are not added, but it
// leaves its group on being claimed just as the others do.
TEST_F(MissionTest, ClaimedMissionsFillTheirPass) {
  const auto pass = MakeRef(protocol::PassInfo{.PassID = PassManager::kMissionPassID});
  EditPlayer().PassList = {pass};
  EditPlayer().UpdateMissionList({Mission(1, 4), Mission(2, 4), Mission(3, 4)});
  EditPlayer().ClearMissionList(protocol::MissionType::Daily, {1, 2});
  EditPlayer().ClearMissionList(protocol::MissionType::Achievement, {3});
  EXPECT_EQ(pass->Guage, 55);
  for (const auto& group : Player().MissionGroupInfoList) EXPECT_TRUE(group->MissionList.empty());
}

}  // namespace
