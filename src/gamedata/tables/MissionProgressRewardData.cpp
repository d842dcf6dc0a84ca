/*
 * Fills a progress reward from its type, points and package columns, and adds the table's load
 * steps.
 */
#include "gamedata/tables/MissionProgressRewardData.h"

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void MissionProgressRewardData::Read(Columns& in) {
  in("Type", Type);
  in("ProgressPoint", ProgressPoint);
  in("PackageIndex", PackageIndex);
}

ADD_LOAD_STEPS(MissionProgressRewardDataStorage);

}  // namespace game
