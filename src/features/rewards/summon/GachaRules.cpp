/*
 * Works out what the character shop's screens show and charge: how draws are paid, which mileage
 * tier comes next, when an advert returns and which tab a shortcut opens. The functions keep no
 * state of their own; besides their arguments they read the design tables and the player's data.
 */
#include "features/rewards/summon/GachaRules.h"

#include <algorithm>

#include "core/Format.h"
#include "gamedata/Data.h"
#include "gamedata/tables/ADPolicyData.h"
#include "gamedata/tables/CharacterData.h"
#include "player/ClientDataManager.h"
#include "ui/widgets/UIRemainTimeText.h"

namespace game {
namespace {

bool IsShortcutTo(ShortcutType shortcut, int shopID) {
  switch (shortcut) {
    case ShortcutType::Gacha: return shopID == CharacterShopType::kNormal;
    case ShortcutType::GachaRealm:
      return CharacterShopType::kHalvenor <= shopID && shopID <= CharacterShopType::kOutLaw;
    case ShortcutType::GachaFriend: return shopID == CharacterShopType::kFriend;
    case ShortcutType::GachaPickup: return IsPickupShop(*Data().ShopInfoDataStorage()->GetShopInfoData(shopID));
    default: return false;
  }
}

}  // namespace

DrawPrice PriceOfDraws(const CharacterShopData& shop, int draws, std::int64_t ticketsHeld) {
  using protocol::CharacterShopBuyType;
  // A payment is never split. At one ticket a draw, ten draws with 10 tickets held cost tickets;
  // with 9 held, all ten cost the shop's currency.
  const bool hasTickets = shop.SubCurrencyID != ItemID::None && ticketsHeld >= shop.SubCurrencyCount * draws;
  const auto buyType = hasTickets ? CharacterShopBuyType::SubCurrency : CharacterShopBuyType::Currency;
  return {PriceOfDraws(shop, draws, buyType), buyType};
}

Row<MileageData> NextMileageTier(const List<std::int32_t>& received) {
  const auto& tiers = *Data().MileageDataStorage();
  if (!received.empty()) {
    // The last entry counts as the latest tier: a list that ends in 3 looks for tier 4. When that
    // row does not exist, the code below starts again at the first tier.
    if (const auto next = tiers.GetMileageData(received.back() + 1)) return next;
  }
  const auto& all = tiers.MileageDataDict();
  return all.begin() == all.end() ? Row<MileageData>() : tiers.GetMileageData(all.begin()->first);
}

DateTime NextAdvertTime(protocol::ADType advert) {
  const auto policy = Data().ADPolicyDataStorage()->GetADPolicyData(static_cast<int>(advert));
  const auto views = Player().GetADCountInfo(advert);
  // Without a policy, or with the day's views used up, the wait lasts until the daily reset.
  // Otherwise it runs from the last view: an interval of 300 after 12:00:00 gives 12:05:00.
  if (!policy || views->Count >= policy->count) return UIRemainTimeText::DailyResetTime();
  return views->LastCheckTime + TimeSpan::FromSeconds(policy->interval);
}

int TabOfShortcut(const List<Ref<protocol::CharacterShopInfo>>& shops, ShortcutType shortcut) {
  // The distance from the start is the tab, so a match in third place gives 2.
  const auto found = std::ranges::find_if(
      shops, [shortcut](const auto& shop) { return IsShortcutTo(shortcut, shop->CharacterShopID); });
  return found == shops.end() ? 0 : static_cast<int>(found - shops.begin());
}

// Shows two decimals at least and three at most: 1.5 becomes 1.50% and 0.1234 becomes 0.123%.
std::string RateText(float percent) { return Format("{0:0.00#}%", percent); }

Ref<UICharacterItemData> DesignCharacter(int characterID) {
  const protocol::RewardInfo reward{.RewardType = protocol::RewardType::Character, .TypeID = characterID};
  return MakeRef<UICharacterItemData>(ClientDataManager::GetRewardToCharacterInfo(reward));
}

std::string CharacterNameOf(int characterID) {
  const auto character = Data().CharacterDataStorage()->GetCharacterData(characterID);
  // An ID without a row gives an empty name, so callers need no check of their own.
  return character ? Texts().GetString(character->Name) : "";
}

}  // namespace game
