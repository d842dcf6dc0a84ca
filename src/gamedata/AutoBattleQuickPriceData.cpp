/*
 * Reads one price as an id, an index and an amount.
 */
#include "gamedata/AutoBattleQuickPriceData.h"

#include "gamedata/Columns.h"

namespace game {

void AutoBattleQuickPriceData::Read(Columns& in) {
  in.Id(id);
  in("PriceIndex", PriceIndex);
  in("PriceAmount", PriceAmount);
}

}  // namespace game
