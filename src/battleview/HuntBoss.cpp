/*
 * Follows a hunt to its stage, the stage to a monster and the monster to its character. A step
 * that finds no row hands null on, so the later lookups are skipped and the result is empty.
 */
#include "battleview/HuntBoss.h"

#include <algorithm>

#include "gamedata/Data.h"
#include "gamedata/tables/GuildHuntData.h"
#include "gamedata/tables/StageInfoData.h"
#include "gamedata/tables/StageMonsterData.h"

namespace game {
namespace {

std::int32_t BossMonsterID(const StageInfoData& stage) {
  // The boss number counts from 1, so 3 picks MonsterIDs[2]. Zero or less names no boss, and the
  // first ID that is not 0 is taken.
  if (stage.BossCharacterNumber > 0) return stage.MonsterIDs[static_cast<std::size_t>(stage.BossCharacterNumber - 1)];
  const auto first = std::ranges::find_if(stage.MonsterIDs, [](std::int32_t id) { return id != 0; });
  return first == stage.MonsterIDs.end() ? 0 : *first;
}

}  // namespace

Row<CharacterData> HuntBoss(std::int32_t huntID) {
  const auto hunt = Data().GuildHuntDataStorage()->GetGuildHuntData(huntID);
  const auto stage = hunt ? Data().StageInfoDataStorage()->GetStageInfoData(hunt->StageInfoDataID) : nullptr;
  const auto monster = stage ? Data().StageMonsterDataStorage()->GetStageMonsterData(BossMonsterID(*stage)) : nullptr;
  return monster ? Data().CharacterDataStorage()->GetCharacterData(monster->CharacterID) : nullptr;
}

}  // namespace game
