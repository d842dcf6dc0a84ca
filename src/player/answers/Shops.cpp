/*
 * Books purchases, claims and refreshes of the shops on the local player once the server has
 * answered. Rewards are added by GiveWithPopup or GiveAtOnce. What the player spends is not taken
 * from the answer but worked out here, from the game tables or the shop list that the player
 * holds. If the needed shop, slot or mileage record is not found, that part of the booking is left
 * out while the reward stays.
 */
#include "player/answers/Shops.h"

#include "core/Records.h"
#include "gamedata/Data.h"
#include "gamedata/ShopRules.h"
#include "gamedata/tables/MileageData.h"
#include "player/ClientDataManager.h"
#include "player/answers/Pay.h"
#include "protocol/core/Records.h"
#include "protocol/growth/CharacterShop.h"
#include "protocol/growth/Shop.h"

namespace game {

using namespace protocol;

namespace {

// Counts one watched advert under the type that DrawAdvertType names for this shop. An unknown
// shop or one without such a type counts nothing.
void CountAdvert(int shopID) {
  const auto shop = Data().ShopInfoDataStorage()->GetShopInfoData(shopID);
  const auto advert = shop ? DrawAdvertType(*shop) : std::nullopt;
  if (advert) EditPlayer().IncreaseADCountInfo(*advert);
}

void PayDraws(const CharacterShopBuyRequest& request) {
  const auto shop = Data().CharacterShopDataStorage()->GetCharacterShopData(request.CharacterShopID);
  if (shop) Pay(PriceOfDraws(*shop, request.IsTen ? kTenDraws : 1, request.BuyType));
}

// Finds a slot in the player's current shop list. Null when no list has arrived yet, or when it
// lacks the shop or the slot, so callers must check.
Ref<ShopSlotInfo> SlotOf(int shopID, int slot) {
  const auto shop = Player().ShopList ? FindBy(*Player().ShopList, &ShopInfo::ShopID, shopID) : nullptr;
  return shop ? FindBy(shop->SlotList, &ShopSlotInfo::Slot, slot) : nullptr;
}

}  // namespace

void ApplyCharacterShopBuy(const CharacterShopBuyRequest& request, const Ref<RewardResultInfo>& reward) {
  GiveWithPopup(reward);
  EditPlayer().AddCharacterShopMileage(request.CharacterShopID, request.IsTen);
  // A draw costs either an advert or its price, never both.
  request.IsAD ? CountAdvert(request.CharacterShopID) : PayDraws(request);
}

void ApplyCharacterShopMileageReward(int shopID, const Ref<RewardResultInfo>& reward) {
  GiveWithPopup(reward);
  const auto shop = Data().CharacterShopDataStorage()->GetCharacterShopData(shopID);
  const auto mileage = FindBy(Player().CharacterShopMileageList, &CharacterShopMileageInfo::CharacterShopID, shopID);
  // Takes off one ceiling instead of resetting, so a surplus stays: with a ceiling of 100, a count
  // of 130 becomes 30.
  if (shop && mileage) mileage->Count -= shop->MileageCeiling;
}

// The tiers are thresholds of one running total, which only the last one spends.
void ApplyMileageReward(int mileageID, const Ref<RewardResultInfo>& reward) {
  GiveWithPopup(reward);
  const auto& tiers = *Data().MileageDataStorage();
  // With tiers at 10, 20 and 30 points, claiming the first two just notes their ids. Claiming the
  // third takes 30 points off and empties the list, so all tiers can be claimed again.
  if (mileageID != tiers.LastMilage()) return EditPlayer().ReceivedMileageReward.push_back(mileageID);
  // No update of the currency bar here, since the popup of the reward brings it.
  EditPlayer().DecreaseItem(ItemID::Mileage, tiers.GetMileageData(mileageID)->Point, /*updateCurrency=*/false);
  EditPlayer().ReceivedMileageReward.clear();
}

void ApplyRefreshShopInfo(int shopID, const List<Ref<ShopInfo>>& shops) {
  EditPlayer().ShopList = shops;
  const auto data = Data().ShopInfoDataStorage()->GetShopInfoData(shopID);
  const auto shop = FindBy(shops, &ShopInfo::ShopID, shopID);
  if (!data || !shop) return;
  const int refreshesBefore = shop->RefreshCount - 1;  // the answer has counted this one
  // The fee depends on how many refreshes came before: if the answer says 3, this one is charged
  // as the refresh after 2.
  Pay({data->RefreshCurrencyID, RefreshFee(*data, refreshesBefore)});
}

void ApplyShopBuy(int shopID, int slot, const Ref<RewardResultInfo>& reward) {
  GiveAtOnce(reward);
  const auto bought = SlotOf(shopID, slot);
  if (!bought) return;
  ++bought->BuyCount;
  Pay(PriceOf(*bought));
}

void ApplyEncyclopediaReward(int characterDataID, const Ref<RewardResultInfo>& reward) {
  GiveWithPopup(reward);
  EditPlayer().UpdateEncyclopediaCharacterInfo(characterDataID);
}

void ApplyEncyclopediaLevel() { EditPlayer().UpdateEncyclopediaBuffValueDict(); }

}  // namespace game
