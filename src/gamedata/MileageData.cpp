/*
 * Takes the row's own id and two named columns into a record.
 */
#include "gamedata/MileageData.h"

#include "gamedata/Columns.h"

namespace game {

void MileageData::Read(Columns& in) {
  in.Id(ID);
  in("Point", Point);
  in("PackageID", PackageID);
}

}  // namespace game
