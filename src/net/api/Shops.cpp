/*
 * Keeps the two shop lists of the player up to date and sends purchases and reward claims. The
 * lists act as caches: a request goes out only when the character shops are incomplete or a normal
 * shop has expired, unless the caller asks for an update or refresh directly. Purchases and claims
 * are applied to the player's data before the callback gets the reward.
 */
#include <algorithm>

#include "core/TimeUtility.h"
#include "net/api/Send.h"
#include "player/answers/Shops.h"
#include "protocol/growth/CharacterShop.h"
#include "protocol/growth/Encyclopedia.h"
#include "protocol/growth/Shop.h"

namespace game {

using namespace protocol;

namespace {

// With this many the list is complete.
constexpr std::size_t kKnownCharacterShops = 3;

// False when the list is absent or one shop has expired. An empty list counts as open, since
// all_of() is true for no elements.
bool AreShopsOpen() {
  const auto& shops = Player().ShopList;
  // The time is read once, so all shops are compared with the same moment. A shop that expires
  // exactly now is closed: at 12:00, expiry times of 12:00 and 18:00 give false.
  const auto isOpen = [now = TimeUtility::ServerBaseUtcNow()](const auto& shop) { return shop->ExpireTime > now; };
  return shops && std::all_of(shops->begin(), shops->end(), isOpen);
}

}  // namespace

void HalvenorNetworkManager::SendCharacterShopUpdate(Call<> done) {
  Send(CharacterShopInfoRequest{}, [=](CharacterShopInfoResult& answer) {
    LoadingOff();
    EditPlayer().CharacterShopList = answer.ShopList;
    done();
  });
}

void HalvenorNetworkManager::UpdateCharacterShopList(Call<> done) {
  const auto& shops = Player().CharacterShopList;
  // An absent list or one of two shops is requested; with three, `done` runs at once and no
  // tidying takes place.
  if (shops && shops->size() >= kKnownCharacterShops) return done();
  SendCharacterShopUpdate([=] {
    // Runs as the callback of the update, so the new list is already stored.
    EditPlayer().TidyCharacterShopList();
    done();
  });
}

void HalvenorNetworkManager::SendCharacterShopBuy(int shopID, bool isAD, bool isTen, CharacterShopBuyType buyType,
                                                  Call<RewardResult> done) {
  const CharacterShopBuyRequest request{.CharacterShopID = shopID, .BuyType = buyType, .IsTen = isTen, .IsAD = isAD};
  // The handler keeps a copy of the request, so the purchase is applied with exactly the options
  // that were sent.
  Send(request, [=](CharacterShopBuyResult& answer) {
    LoadingOff();
    ApplyCharacterShopBuy(request, answer.RewardResult);
    done(answer.RewardResult);
  });
}

void HalvenorNetworkManager::SendCharacterShopMileageReward(int shopID, Call<RewardResult> done) {
  Send(CharacterShopMileageRewardRequest{.CharacterShopID = shopID}, [=](CharacterShopMileageRewardResult& answer) {
    LoadingOff();
    ApplyCharacterShopMileageReward(shopID, answer.RewardResult);
    done(answer.RewardResult);
  });
}

void HalvenorNetworkManager::SendMileageReward(int mileageID, Call<RewardResult> done) {
  Send(MileageRewardReqeust{.MileageID = mileageID}, [=](MileageRewardResult& answer) {
    LoadingOff();
    ApplyMileageReward(mileageID, answer.RewardResult);
    done(answer.RewardResult);
  });
}

void HalvenorNetworkManager::SendShopInfo(Call<> done) {
  if (AreShopsOpen()) return done();
  Send(ShopInfoRequest{}, [=](ShopInfoResult& answer) {
    EditPlayer().ShopList = answer.ShopList;
    LoadingOff();
    done();
  });
}

void HalvenorNetworkManager::RefreshShopInfo(int shopID, Call<> done) {
  Send(ShopInfoRequest{.ShopID = shopID, .IsRefresh = true}, [=](ShopInfoResult& answer) {
    // Gets the shop's id along with the list, unlike SendShopInfo(), which replaces the whole
    // stored list.
    ApplyRefreshShopInfo(shopID, answer.ShopList);
    LoadingOff();
    done();
  });
}

void HalvenorNetworkManager::SendShopBuy(int shopID, int slot, Call<RewardResult> done) {
  const auto onAnswer = [=](ShopBuyResult& answer) {
    LoadingOff();
    ApplyShopBuy(shopID, slot, answer.RewardResult);
    done(answer.RewardResult);
  };
  // The shops shown are no longer those of the server.
  const auto onFail = [](RequestErrorType error) {
    // Runs on every failure of a purchase, before the default error handling.
    ShowOutdated();
    RequestErrorProcess(error);
  };
  Send(ShopBuyRequest{.ShopID = shopID, .Slot = slot}, onAnswer, {.OnFail = onFail});
}

void HalvenorNetworkManager::SendEncyclopediaReward(int characterDataID, Call<RewardResult> done) {
  Send(EncyclopediaRewardRequest{.CharacterDataID = characterDataID}, [=](EncyclopediaRewardResult& answer) {
    ApplyEncyclopediaReward(characterDataID, answer.RewardResult);
    LoadingOff();
    done(answer.RewardResult);
  });
}

}  // namespace game
