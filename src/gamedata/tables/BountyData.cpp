/*
 * Reads bounties, with their stages by level, the weekdays they open and the item shown.
 */
#include "gamedata/tables/BountyData.h"

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void BountyData::Read(Columns& in) {
  in.Id(ID);
  in("LevelStages", LevelStages);
  in("EntryDay", EntryDay);
  in("RewardDisplay", RewardDisplay);
}

ADD_LOAD_STEPS(BountyDataStorage);

}  // namespace game
