/*
 * Reads one bounty row: its id, stages, entry day and reward display.
 */
#include "gamedata/BountyData.h"

#include "gamedata/Columns.h"

namespace game {

void BountyData::Read(Columns& in) {
  in.Id(ID);
  in("LevelStages", LevelStages);
  in("EntryDay", EntryDay);
  in("RewardDisplay", RewardDisplay);
}

}  // namespace game
