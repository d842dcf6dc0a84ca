/*
 * Holds what the quick idle rewards of a day cost, with one row for each use.
 */
#pragma once

#include <cstdint>

#include "gamedata/Table.h"

namespace game {

struct AutoBattleQuickPriceData {
  std::int32_t id = 0;          // which use of the day
  std::int32_t PriceIndex = 0;  // item paid
  // Counted in units of the item that PriceIndex names.
  std::int32_t PriceAmount = 0;

  void Read(Columns& in);
};

class AutoBattleQuickPriceDataStorage : public Table<AutoBattleQuickPriceData> {
 public:
  static constexpr TableSource kSource{"AutoBattleQuickPriceData", "autobattlequickpricedata"};

  // Ask with the number of the use, not with the item.
  Row<AutoBattleQuickPriceData> GetAutoBattleQuickPriceData(std::int32_t id) const { return Find(id); }
  const Dict& AutoBattleQuickPriceDataDict() const { return m_rows; }
};

}  // namespace game
