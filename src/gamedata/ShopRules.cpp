#include "gamedata/ShopRules.h"

#include "core/Numbers.h"

namespace game {
namespace {

constexpr int kNormalGachaShopType = 0;
constexpr int kPickUpGachaShopType = 100;

}  // namespace

int SalePrice(int price, float saleRate) { return ToInt((1 - saleRate) * static_cast<float>(price)); }

int CurrencyPriceOfDraws(const CharacterShopData& shop, int draws) {
  return SalePrice(shop.CurrencyCount * draws, draws == kTenDraws ? shop.Consecutive10Sale : 0);
}

int RefreshFee(const ShopInfoData& shop, int refreshCount) {
  return shop.RefreshCurrencyCount * (refreshCount / 2 + 1);
}

bool IsPickupShop(const ShopInfoData& shop) { return shop.ShopType == kPickUpGachaShopType; }

std::optional<protocol::ADType> DrawAdvertType(const ShopInfoData& shop) {
  if (IsPickupShop(shop)) return protocol::ADType::LimitedGacha;
  if (shop.ShopType == kNormalGachaShopType) return protocol::ADType::NormalGacha;
  return std::nullopt;
}

}  // namespace game
