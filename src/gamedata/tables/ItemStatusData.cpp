/*
 * Adds the load steps of the table of equipment stats.
 */
#include "gamedata/tables/ItemStatusData.h"

#include "gamedata/LoadSteps.h"

namespace game {

ADD_LOAD_STEPS(ItemStatusDataStorage);

}  // namespace game
