/*
 * Sets up battles for the test bench: random teams, the teams of a table, a table's left team
 * against the monsters of a guild hunt, or a recorded battle. The first three turn rows of data
 * into fighters through AddFighter, slot by slot. The recorded one takes its sides from the play
 * log, along with its seed and stage. BenchBonuses stands apart and makes the bonuses for a side.
 */
#include "tools/testbench/BenchBattle.h"

#include <algorithm>
#include <string>

#include "battle/PlayLogBattle.h"
#include "battle/SynergyBuffs.h"
#include "core/Format.h"
#include "core/RandomUtility.h"
#include "gamedata/Data.h"
#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/GuildHuntData.h"
#include "gamedata/tables/StageInfoData.h"
#include "player/StageManager.h"
#include "tools/testbench/KnownRows.h"
#include "tools/testbench/TestData.h"
#include "tools/testbench/ValidationLogFile.h"

namespace game {
namespace {

using battle::BattleParticipants;

constexpr int kRandomGrade = 5;
constexpr int kRandomLevel = 100;

// The play log finds a side's characters by their UIDs, so each slot gives its own.
void AddFighter(BattleParticipants& side, int slot, const StageMonsterData& row) {
  const auto fighter = MakeRef<battle::BattleParticipant>();
  TempCharacterInfo& info = *fighter->CharacterInfo;
  info.SetUID(std::to_string(slot));
  info.SetDataID(row.CharacterID);
  info.SetGrade(row.Grade);
  info.SetLevel(row.Level);
  fighter->CreateEquipItemInfosForMonster(Data(), row);
  side.Add(slot, fighter);
}

int DrawCharacterID(int lastCharacterID) {
  constexpr int kHighestID = 1'000'000;  // keeps the upper bound from overflowing
  // Six equal cases, as the upper bound is left out: one for 1 to 8, one for 51 to 65, four for
  // 101 and up. A lastCharacterID below 101 still allows 101.
  switch (RandomUtility::GenerateRange(0, 6)) {
    case 0: return RandomUtility::GenerateRange(1, 9);
    case 1: return RandomUtility::GenerateRange(51, 66);
    default: return RandomUtility::GenerateRange(101, std::clamp(lastCharacterID, 101, kHighestID) + 1);
  }
}

BattleParticipants RandomTeam(int lastCharacterID, int mustCharacterID) {
  // No slot is -1, so without a required character all are drawn. The draws don't know of each
  // other, so a team may hold the same character twice.
  const int mustSlot = mustCharacterID == 0 ? -1 : RandomUtility::GenerateRange(0, StageManager::kPartySize);
  BattleParticipants team;
  for (int slot = 0; slot < StageManager::kPartySize; ++slot) {
    const int id = slot == mustSlot ? mustCharacterID : GetRandomIndex(lastCharacterID);
    RequireCharacter(id);
    AddFighter(team, slot, {.CharacterID = id, .Grade = kRandomGrade, .Level = kRandomLevel});
  }
  return team;
}

BattleParticipants Bosses(int huntID) {
  RequireHunt(huntID);
  // RequireHunt has to run first, as the row is used here without a check.
  const int stageID = Data().GuildHuntDataStorage()->GetGuildHuntData(huntID)->StageInfoDataID;
  const auto stage = Data().StageInfoDataStorage()->GetStageInfoData(stageID);
  if (!stage) throw DataError(Format("{0} has no stage {1}", StageInfoDataStorage::kSource.File, stageID));
  BattleParticipants bosses;
  for (int slot = 0; slot < std::ssize(stage->MonsterIDs); ++slot) {
    const auto monster =
        Data().StageMonsterDataStorage()->GetStageMonsterData(stage->MonsterIDs[static_cast<std::size_t>(slot)]);
    // The slot stays empty, and the monsters after it keep their own places.
    if (!monster) continue;
    RequireCharacter(monster->CharacterID);
    AddFighter(bosses, slot, *monster);
    bosses.At(slot)->IsBossType = true;
  }
  return bosses;
}

}  // namespace

int GetRandomIndex(int lastCharacterID) {
  constexpr int kMostDraws = 10'000;
  // A draw may hit an id that the table lacks and is then repeated. The limit turns a table
  // without a fitting character into an error instead of an endless loop.
  for (int draw = 0; draw < kMostDraws; ++draw) {
    const int id = DrawCharacterID(lastCharacterID);
    if (Data().CharacterDataStorage()->GetCharacterData(id)) return id;
  }
  throw DataError(Format("{0} has no character for a random team", CharacterDataStorage::kSource.File));
}

BenchBattle RandomBattle(int lastCharacterID, int mustCharacterID) {
  BenchBattle staged;
  staged.SetUp.Left.Participants = RandomTeam(lastCharacterID, mustCharacterID);
  staged.SetUp.Right.Participants = RandomTeam(lastCharacterID, mustCharacterID);
  return staged;
}

BenchBattle TableBattle(const std::filesystem::path& table) {
  const TestDataStorage rows(table);
  BenchBattle staged;
  for (const TestData& row : rows.TestDataList) {
    // Any team but 0 stands on the right. The first row for a slot wins; later ones for it are
    // skipped.
    BattleParticipants& side = (row.Team == 0 ? staged.SetUp.Left : staged.SetUp.Right).Participants;
    if (!side.Contains(row.Index)) AddFighter(side, row.Index, row);
  }
  return staged;
}

BenchBattle BossBattle(const std::filesystem::path& table, int huntID) {
  BenchBattle staged = TableBattle(table);
  // Takes the place of the table's right team; the left one stays.
  staged.SetUp.Right.Participants = Bosses(huntID);
  staged.StageType = StageType::kGuildHunt;
  staged.HuntID = huntID;
  return staged;
}

BenchBattle LoggedBattle(const std::filesystem::path& logFile) {
  const Ref<protocol::PlayLogInfo> log = ParseValidationLogInfoCSV(logFile).User;
  const bool isArena = log->Type == protocol::PlayType::Arena;
  // The cast of the log's type relies on PlayType and StageType giving the same number to the same
  // kind of battle. An arena battle gets the automatic flag, any other the recorded skill uses,
  // never both.
  BenchBattle staged{.SetUp = battle::PlayLogBattle::SetUpOf(Data(), *log),
                     .StageType = static_cast<StageType>(log->Type),
                     .HuntID = log->TypeID,
                     .Seed = log->Seed,
                     .UseManualSkillAuto = isArena};
  if (!isArena) staged.SkillUses = log->SkillUseList;
  return staged;
}

battle::SideBonuses BenchBonuses(int encyclopediaLevel, const PerkLevels& perkLevels) {
  const auto research = MakeRef(protocol::FacilityInfo{.FacilityType = protocol::FacilityType::Research});
  int perkType = 0;
  for (const int level : perkLevels) {
    // The place in the array gives the type, 1 for the first level and 5 for the last, so the
    // order of PerkLevels matters.
    research->PerkList.push_back(MakeRef(protocol::FacilityPerkInfo{.PerkType = ++perkType, .Level = level}));
  }
  return {.Encyclopedia = battle::CreateEncyclopediaBuffValueDict(Data(), encyclopediaLevel), .Facilities = {research}};
}

}  // namespace game
