#pragma once

#include <cstdint>
#include <string>

#include "core/List.h"
#include "gamedata/Enums.h"
#include "gamedata/Table.h"

namespace game {

struct ShopInfoData {
  std::int32_t ID = 0;
  std::int32_t ShopType = 0;  // 100: a pickup shop
  game::ShopReplaceType ReplaceType{};
  std::int32_t ReplaceSubType = 0;
  std::int32_t RefreshCurrencyID = 0;     // item paid for a refresh
  std::int32_t RefreshCurrencyCount = 0;  // its first price
  std::string Name;                       // text keys
  std::string Title;
  std::string SubTitle;       // the column is spelt Subtile
  List<std::string> DescLst;  // banner lines

  void Read(Columns& in);
};

class ShopInfoDataStorage : public Table<ShopInfoData> {
 public:
  static constexpr TableSource kSource{"ShopInfoData", "shopinfodata"};

  Row<ShopInfoData> GetShopInfoData(std::int32_t id) const { return Find(id); }
  const Dict& ShopInfoDataDict() const { return m_rows; }
};

}  // namespace game
