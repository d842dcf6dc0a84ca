#pragma once

#include <cstdint>
#include <string>

#include "core/DateTime.h"
#include "core/List.h"
#include "core/Ref.h"
#include "gamedata/ShopRules.h"
#include "gamedata/tables/MileageData.h"
#include "player/UICharacterItemData.h"
#include "protocol/growth/CharacterShop.h"
#include "ui/widgets/ShortcutManager.h"

// The rules of the character shop's screens, without their widgets.
namespace game {

struct DrawPrice {
  Cost Pay;
  protocol::CharacterShopBuyType BuyType{};
};

// Tickets pay when the player holds enough for all the draws; otherwise the shop's currency does.
DrawPrice PriceOfDraws(const CharacterShopData& shop, int draws, std::int64_t ticketsHeld);

// The tier after the last one received, or else the first one. Empty when the table is.
Row<MileageData> NextMileageTier(const List<std::int32_t>& received);

// When an advert that cannot be watched now is offered again.
DateTime NextAdvertTime(protocol::ADType advert);

// The tab of the first shop that the shortcut leads to; 0 when there is none.
int TabOfShortcut(const List<Ref<protocol::CharacterShopInfo>>& shops, ShortcutType shortcut);

std::string RateText(float percent);
// A character that the player does not own, at the grade that it is born with.
Ref<UICharacterItemData> DesignCharacter(int characterID);
std::string CharacterNameOf(int characterID);

}  // namespace game
