/*
 * Fills a start material row from its four columns.
 */
#include "gamedata/tables/StartMaterialsData.h"

#include "gamedata/Columns.h"

namespace game {

void StartMaterials::Read(Columns& in) {
  in.Id(ID);
  in("Type", Type);
  in("ReceiveID", ReceiveID);
  in("ReceiveNum", ReceiveNum);
}

}  // namespace game
