/*
 * Keeps the goods of shops by id and, beside that, grouped by shop type. Each row passes through
 * Enter, which adds it to the group of its type, so both views show the same rows.
 */
#pragma once

#include <cstdint>

#include "gamedata/Table.h"

namespace game {

struct ShopGoodsData {
  std::int32_t ID = 0;
  std::int32_t ShopType = 0;
  std::int32_t ConditionLevel = 0;
  std::int32_t ConditionStageMinID = 0;
  std::int32_t ConditionStageMaxID = 0;
  std::int32_t ItemID = 0;
  std::int32_t ItemNum = 0;
  std::int32_t PriceType = 0;
  std::int32_t Price = 0;
  float SaleMinPer = 0;
  float SaleMaxPer = 0;
  std::int32_t RateGroup = 0;
  std::int32_t Rate = 0;

  void Read(Columns& in);
};

class ShopGoodsDataStorage : public Table<ShopGoodsData> {
 public:
  static constexpr TableSource kSource{"ShopGoodsData", ""};

  Row<ShopGoodsData> GetShopGoodsData(std::int32_t id) const { return Find(id); }
  const Dict& ShopGoodsDataDict() const { return m_rows; }
  const RowGroups<std::int32_t, ShopGoodsData>& ShopGoodsList() const { return m_types; }

 private:
  // Relies on ShopType having been read already. The group holds a pointer to the table's row, not
  // a copy, and goods of one type stand in the order they were entered.
  void Enter(std::int32_t, ShopGoodsData& row) override { m_types[row.ShopType].push_back(&row); }

  RowGroups<std::int32_t, ShopGoodsData> m_types;
};

}  // namespace game
