/*
 * Fills a mission row from its named columns and adds the table's load steps. The Type read here
 * is the key under which the storage groups missions.
 */
#include "gamedata/tables/MissionData.h"

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void MissionData::Read(Columns& in) {
  in.Id(ID);
  in("Type", Type);
  in("Title", Title);
  in("UnlockStageIndex", UnlockStageIndex);
  in("PrerequisiteMission", PrerequisiteMission);
  in("ClearConditionType", ClearConditionType);
  in("ClearIndex", ClearIndex);
  in("Shortcut", Shortcut);
  in("RewardIndex", RewardIndex);
  in("RewardAmount", RewardAmount);
}

ADD_LOAD_STEPS(MissionDataStorage);

}  // namespace game
