/*
 * Reads the experience and reward columns of one account level, without an id.
 */
#include "gamedata/AccountLevelData.h"

#include "gamedata/Columns.h"

namespace game {

void AccountLevelData::Read(Columns& in) {
  in("NextAccountLevelExp", NextAccountLevelExp);
  in("RewardIPackageID", RewardIPackageID);
}

}  // namespace game
