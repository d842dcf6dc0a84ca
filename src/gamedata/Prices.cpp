/*
 * Turns table rows and game constants into costs, which pair an item with an amount. A fee list
 * has two entries, in the order of the row's columns.
 */
#include "gamedata/Prices.h"

#include "gamedata/Enums.h"
#include "gamedata/tables/FacilityLevelData.h"
#include "gamedata/tables/FacilityPerk.h"
#include "gamedata/tables/GameConstantsData.h"
#include "gamedata/tables/ItemStrengthenData.h"

namespace game {

Fees FeesOf(const FacilityLevelData& facility) {
  return {{{facility.FeeIndex1, facility.FeeAmount1}, {facility.FeeIndex2, facility.FeeAmount2}}};
}

Fees FeesOf(const FacilityPerk& perk) {
  return {{{perk.LevelupItemIndex01, perk.LevelupItemAmount01}, {perk.LevelupItemIndex02, perk.LevelupItemAmount02}}};
}

Fees FeesOf(const ItemStrengthenData& equipmentLevel) {
  return {{{equipmentLevel.MaterialID01, equipmentLevel.MaterialNum01},
           {equipmentLevel.MaterialID02, equipmentLevel.MaterialNum02}}};
}

Cost PriceOfPreset(const GameConstantsData& constants, protocol::DeckType preset) {
  const auto* price = constants.FormingPriceDict.Find(static_cast<std::int32_t>(preset));
  // A preset that the dictionary lacks costs 0 Cash.
  return {ItemID::Cash, price ? *price : 0};
}

Cost PriceOfDispatchReset(const GameConstantsData& constants, std::int32_t resetCount) {
  // The count is itself the index: with 0 resets so far the first entry is the price. It must not
  // be negative, because of the cast.
  return {ItemID::Cash, constants.DispatchResetPrice[static_cast<std::size_t>(resetCount)]};
}

}  // namespace game
