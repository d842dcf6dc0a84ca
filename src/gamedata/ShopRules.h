#pragma once

#include <optional>

#include "gamedata/Cost.h"
#include "gamedata/tables/CharacterShopData.h"
#include "gamedata/tables/PackageData.h"
#include "gamedata/tables/ShopInfoData.h"
#include "protocol/growth/AD.h"
#include "protocol/growth/CharacterShop.h"
#include "protocol/growth/Encyclopedia.h"
#include "protocol/growth/Shop.h"

// The rules of both shops on which the client and the server must agree, since each takes the price from its own copy
// of the account.
namespace game {

class LogicDataManager;

inline constexpr int kTenDraws = 10;

// The ids of the character shops that are always there.
struct CharacterShopType {
  enum : int { kNormal = 1, kHalvenor = 2, kVoziv = 3, kDaruzed = 4, kOutLaw = 5, kFriend = 6 };
};

Cost PriceOf(const protocol::ShopSlotInfo& slot);
// What one draw or ten cost in the character shop. Only ten are on sale, and only for the shop's currency, not for
// tickets.
Cost PriceOfDraws(const CharacterShopData& shop, int draws, protocol::CharacterShopBuyType buyType);
// The characters that a draw can give: all of the shop's, or only those whom the player has never met while he has met
// few.
List<Row<PackageData>> DrawableCharacters(const LogicDataManager& data, const CharacterShopData& shop,
                                          const protocol::EncyclopediaInfo& collection);
// The fee grows by its first amount after every second refresh.
int RefreshFee(const ShopInfoData& shop, int refreshCount);

bool IsPickupShop(const ShopInfoData& shop);
// The kind of advert that pays for one draw; empty for a character shop that offers none.
std::optional<protocol::ADType> DrawAdvertType(const ShopInfoData& shop);

}  // namespace game
