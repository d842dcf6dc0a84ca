/*
 * Reads an advert policy, whose refreshType decides when the count starts anew.
 */
#include "gamedata/ADPolicyData.h"

#include "gamedata/Columns.h"

namespace game {

void ADPolicyData::Read(Columns& in) {
  in.Id(ID);
  in("refreshType", refreshType);
  in("count", count);
  in("interval", interval);
}

}  // namespace game
