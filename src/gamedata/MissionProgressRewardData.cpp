/*
 * Fills one record from three named columns, without storing the row's id.
 */
#include "gamedata/MissionProgressRewardData.h"

#include "gamedata/Columns.h"

namespace game {

void MissionProgressRewardData::Read(Columns& in) {
  in("Type", Type);
  in("ProgressPoint", ProgressPoint);
  in("PackageIndex", PackageIndex);
}

}  // namespace game
