/*
 * Fills a shop goods row from its named columns: the conditions, the item, its price, the sale
 * range and the rate. ShopType is the key for grouping the goods.
 */
#include "gamedata/tables/ShopGoodsData.h"

#include "gamedata/Columns.h"

namespace game {

void ShopGoodsData::Read(Columns& in) {
  in.Id(ID);
  in("ShopType", ShopType);
  in("ConditionLevel", ConditionLevel);
  in("ConditionStageMinID", ConditionStageMinID);
  in("ConditionStageMaxID", ConditionStageMaxID);
  in("ItemID", ItemID);
  in("ItemNum", ItemNum);
  in("PriceType", PriceType);
  in("Price", Price);
  in("SaleMinPer", SaleMinPer);
  in("SaleMaxPer", SaleMaxPer);
  in("RateGroup", RateGroup);
  in("Rate", Rate);
}

}  // namespace game
