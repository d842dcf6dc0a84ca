#pragma once

#include <optional>

#include "gamedata/tables/CharacterShopData.h"
#include "gamedata/tables/ShopInfoData.h"
#include "protocol/growth/AD.h"

// The rules of both shops on which the client and the server must agree, since each takes the price from its own copy
// of the account.
namespace game {

inline constexpr int kTenDraws = 10;

// The ids of the character shops that are always there.
struct CharacterShopType {
  enum : int { kNormal = 1, kHalvenor = 2, kVoziv = 3, kDaruzed = 4, kOutLaw = 5, kFriend = 6 };
};

// saleRate is the share that is taken off, from 0 to 1.
int SalePrice(int price, float saleRate);
// What one draw or ten cost in the character shop's currency. Only ten are on sale.
int CurrencyPriceOfDraws(const CharacterShopData& shop, int draws);
// The fee grows by its first amount after every second refresh.
int RefreshFee(const ShopInfoData& shop, int refreshCount);

bool IsPickupShop(const ShopInfoData& shop);
// The kind of advert that pays for one draw; empty for a character shop that offers none.
std::optional<protocol::ADType> DrawAdvertType(const ShopInfoData& shop);

}  // namespace game
