/*
 * Fills one advert policy from the row's id and three columns, and declares its storage's load
 * steps.
 */
#include "gamedata/tables/ADPolicyData.h"

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void ADPolicyData::Read(Columns& in) {
  in.Id(ID);
  in("refreshType", refreshType);
  in("count", count);
  in("interval", interval);
}

ADD_LOAD_STEPS(ADPolicyDataStorage);

}  // namespace game
