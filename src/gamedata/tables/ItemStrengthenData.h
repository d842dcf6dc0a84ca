#pragma once

#include <cstdint>

#include "gamedata/Table.h"

namespace game {

struct ItemStrengthenData {
  std::int32_t ItemGrade = 0;
  std::int32_t Strengthen = 0;    // the level
  float StatIncrease = 0;         // a value v becomes v + v * StatIncrease
  std::int32_t MaterialID01 = 0;  // what it costs to reach this level
  std::int32_t MaterialNum01 = 0;
  std::int32_t MaterialID02 = 0;
  std::int32_t MaterialNum02 = 0;

  void Read(Columns& in);
};

class ItemStrengthenDataStorage
    : public TwoKeyTable<ItemStrengthenData, &ItemStrengthenData::ItemGrade, &ItemStrengthenData::Strengthen> {
 public:
  static constexpr TableSource kSource{"ItemStrengthenDataModified", "itemstrengthendata"};

  Row<ItemStrengthenData> GetItemStrengthenData(std::int32_t grade, std::int32_t strengthen) const {
    return FindBoth(grade, strengthen);
  }
  const Dict& ItemStrengthenDataDict() const { return m_rows; }
};

}  // namespace game
