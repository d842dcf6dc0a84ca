/*
 * Answers questions about the resonance's points, cap and power. The power at the next level is
 * found by really applying that level to the player and then taking it back.
 */
#include "features/characters/levelsync/Resonance.h"

#include "gamedata/Data.h"
#include "gamedata/tables/CharacterLevelData.h"
#include "player/ClientDataManager.h"
#include "player/LevelSyncManager.h"

namespace game {
namespace {

// Returns the total power at that level.
float ApplySyncLevel(int level) {
  // The order matters: the list is rebuilt from the new level, and the total power is reckoned
  // from the result.
  LevelSyncManager::Instance()->SetSyncLevel(level);
  LevelSyncManager::Instance()->UpdateLevelSyncList();
  return Player().UpdateTotalPower();
}

}  // namespace

int ResonancePointsNeeded() {
  return Data().CharacterLevelDataStorage()->GetCharacterLevelData(Player().ResonatingLevelInfo->Level)->ConsumeCount;
}

// With 10 points needed, this is true from 9 points on.
bool IsLastResonancePoint() { return Player().ResonatingLevelInfo->EXP + 1 >= ResonancePointsNeeded(); }

// A cap of 0 counts as reached at any level from 0 up.
bool IsResonanceAtCap() {
  return Player().ResonatingLevelInfo->Level >= LevelSyncManager::Instance()->SyncExceedMaxLevel;
}

float TotalPowerAtNextResonanceLevel() {
  const int level = LevelSyncManager::Instance()->SyncLevel;
  const float power = ApplySyncLevel(level + 1);
  // Puts the level, the list and the total power back; the result above must be taken before this.
  ApplySyncLevel(level);
  return power;
}

}  // namespace game
