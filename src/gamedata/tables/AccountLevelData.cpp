/*
 * Fills one account level from two columns; the level itself is the row's key.
 */
#include "gamedata/tables/AccountLevelData.h"

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void AccountLevelData::Read(Columns& in) {
  in("NextAccountLevelExp", NextAccountLevelExp);
  in("RewardIPackageID", RewardIPackageID);
}

ADD_LOAD_STEPS(AccountLevelDataStorage);

}  // namespace game
