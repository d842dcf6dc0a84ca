/*
 * Fills a mileage step from its named columns and adds the table's load steps.
 */
#include "gamedata/tables/MileageData.h"

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void MileageData::Read(Columns& in) {
  in.Id(ID);
  in("Point", Point);
  in("PackageID", PackageID);
}

ADD_LOAD_STEPS(MileageDataStorage);

}  // namespace game
