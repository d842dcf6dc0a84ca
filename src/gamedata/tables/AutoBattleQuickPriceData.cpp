/*
 * Reads the price of each quick idle reward, an item and its amount, keyed by id.
 */
#include "gamedata/tables/AutoBattleQuickPriceData.h"

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void AutoBattleQuickPriceData::Read(Columns& in) {
  in.Id(id);
  in("PriceIndex", PriceIndex);
  in("PriceAmount", PriceAmount);
}

ADD_LOAD_STEPS(AutoBattleQuickPriceDataStorage);

}  // namespace game
