#pragma once

#include <array>
#include <filesystem>

#include "battle/BattleManager.h"

// The battles that the bench can stage. All functions throw DataError for what the design data does not know.
namespace game {

struct BenchBattle {
  battle::BattleSetUp SetUp;
  game::StageType StageType = game::StageType::kNone;
  int HuntID = 0;  // of a guild hunt
  int Seed = 0;
  bool UseManualSkillAuto = false;
  List<Ref<protocol::PlayLogGameCharacterSkillUseInfo>> SkillUses;  // recorded manual skills to play again
};

// A character of the table with an id from 1 to 8, from 51 to 65, or from 101 to `lastCharacterID`.
int GetRandomIndex(int lastCharacterID);
// Five random characters a side. Unless `mustCharacterID` is 0, one of each side is that character.
BenchBattle RandomBattle(int lastCharacterID, int mustCharacterID);
// Both teams of the test table.
BenchBattle TableBattle(const std::filesystem::path& table);
// The table's left team against the boss of a guild hunt.
BenchBattle BossBattle(const std::filesystem::path& table, int huntID);
// The battle of a log file, with its seed, its bonuses and its manual skills.
BenchBattle LoggedBattle(const std::filesystem::path& logFile);

// The levels of the research for attackers, defenders, supporters, controllers and healers.
using PerkLevels = std::array<int, 5>;
battle::SideBonuses BenchBonuses(int encyclopediaLevel, const PerkLevels& perkLevels);

}  // namespace game
