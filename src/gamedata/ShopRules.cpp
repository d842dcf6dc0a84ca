/*
 * Works out prices, refresh fees, the pool of a draw and the kind of advert from table rows,
 * counts and the player's collection. Nothing is kept between calls.
 */
#include "gamedata/ShopRules.h"

#include "core/Numbers.h"
#include "core/Records.h"
#include "gamedata/LogicDataManager.h"

namespace game {
namespace {

constexpr int kNormalGachaShopType = 0;
constexpr int kPickUpGachaShopType = 100;

// saleRate is the share that is taken off, from 0 to 1.
int SalePrice(int price, float saleRate) { return ToInt((1 - saleRate) * static_cast<float>(price)); }

}  // namespace

Cost PriceOf(const protocol::ShopSlotInfo& slot) { return {slot.PriceType, SalePrice(slot.Price, slot.SaleRate)}; }

Cost PriceOfDraws(const CharacterShopData& shop, int draws, protocol::CharacterShopBuyType buyType) {
  if (buyType == protocol::CharacterShopBuyType::SubCurrency) {
    return {shop.SubCurrencyID, shop.SubCurrencyCount * draws};
  }
  // The sale comes off the total, not off each draw, so the conversion to a whole number happens
  // once: ten draws at 100 with a sale of 0.25 cost 0.75 * 1000 = 750.
  return {shop.CurrencyID, SalePrice(shop.CurrencyCount * draws, draws == kTenDraws ? shop.Consecutive10Sale : 0)};
}

List<Row<PackageData>> DrawableCharacters(const LogicDataManager& data, const CharacterShopData& shop,
                                          const protocol::EncyclopediaInfo& collection) {
  const auto& all = data.PackageDataStorage()->GetPackageDataList(shop.Package);
  const auto& met = collection.CharacterEncInfoList;
  // This counts everyone in the collection, not just this shop's characters.
  if (std::ssize(met) >= shop.MinCount) return all;
  // A copy is thinned out, so that the full list remains for the fallback below.
  auto unmet = all;
  std::erase_if(unmet, [&met](const auto& row) {
    return !!FindBy(met, &protocol::EncyclopediaCharacterInfo::CharacterDataID, row->ReceiveID);
  });
  // A player who has met all of this shop's characters would otherwise draw from an empty pool.
  return unmet.empty() ? all : unmet;
}

int RefreshFee(const ShopInfoData& shop, int refreshCount) {
  // The integer division makes the steps: counts 0 and 1 cost the amount once, 2 and 3 twice, 4
  // three times.
  return shop.RefreshCurrencyCount * (refreshCount / 2 + 1);
}

bool IsPickupShop(const ShopInfoData& shop) { return shop.ShopType == kPickUpGachaShopType; }

std::optional<protocol::ADType> DrawAdvertType(const ShopInfoData& shop) {
  if (IsPickupShop(shop)) return protocol::ADType::LimitedGacha;
  if (shop.ShopType == kNormalGachaShopType) return protocol::ADType::NormalGacha;
  return std::nullopt;
}

}  // namespace game
