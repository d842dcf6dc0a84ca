/*
 * Fills an instance dungeon row from its named columns, dates and the price list included, and
 * adds the table's load steps.
 */
#include "gamedata/tables/InstanceDungeonData.h"

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void InstanceDungeonData::Read(Columns& in) {
  in.Id(ID);
  in("Title", Title);
  in("ResetPeriod", ResetPeriod);
  in("StartTime", StartTime);
  in("EndTime", EndTime);
  in("ReviveCost", ReviveCost);
}

ADD_LOAD_STEPS(InstanceDungeonDataStorage);

}  // namespace game
