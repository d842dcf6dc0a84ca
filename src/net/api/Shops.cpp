#include <algorithm>

#include "core/TimeUtility.h"
#include "net/api/Send.h"
#include "protocol/growth/CharacterShop.h"
#include "protocol/growth/Encyclopedia.h"
#include "protocol/growth/Shop.h"

namespace game {

using namespace protocol;

namespace {

// With this many the list is complete.
constexpr std::size_t kKnownCharacterShops = 3;

bool AreShopsOpen() {
  const auto& shops = Player().ShopList;
  const auto isOpen = [now = TimeUtility::ServerBaseUtcNow()](const auto& shop) { return shop->ExpireTime > now; };
  return shops && std::all_of(shops->begin(), shops->end(), isOpen);
}

void AskForShops(int shopID, bool isRefresh, const Call<>& done) {
  Send(ShopInfoRequest{.ShopID = shopID, .IsRefresh = isRefresh}, [=](ShopInfoResult& answer) {
    Player().ShopList = answer.ShopList;
    LoadingOff();
    done();
  });
}

auto OnBought(Call<RewardResult> done) {
  return [done](auto& answer) {
    LoadingOff();
    Player().GiveReward(answer.RewardResult, false, true);
    done(answer.RewardResult);
  };
}

}  // namespace

void HalvenorNetworkManager::SendCharacterShopUpdate(Call<> done) {
  Send(CharacterShopInfoRequest{}, [=](CharacterShopInfoResult& answer) {
    LoadingOff();
    Player().CharacterShopList = answer.ShopList;
    done();
  });
}

void HalvenorNetworkManager::UpdateCharacterShopList(Call<> done) {
  const auto& shops = Player().CharacterShopList;
  if (shops && shops->size() >= kKnownCharacterShops) return done();
  SendCharacterShopUpdate([=] {
    Player().TidyCharacterShopList();
    done();
  });
}

void HalvenorNetworkManager::SendCharacterShopBuy(int shopID, bool isAD, bool isTen, CharacterShopBuyType buyType,
                                                  Call<RewardResult> done) {
  const CharacterShopBuyRequest request{.CharacterShopID = shopID, .BuyType = buyType, .IsTen = isTen, .IsAD = isAD};
  Send(request, [=](CharacterShopBuyResult& answer) {
    LoadingOff();
    Player().GiveReward(answer.RewardResult, false, true);
    Player().AddCharacterShopMileage(shopID, isTen);
    done(answer.RewardResult);
  });
}

void HalvenorNetworkManager::SendCharacterShopMileageReward(int shopID, Call<RewardResult> done) {
  Send(CharacterShopMileageRewardRequest{.CharacterShopID = shopID}, OnBought(done));
}

void HalvenorNetworkManager::SendMileageReward(int mileageID, Call<RewardResult> done) {
  Send(MileageRewardReqeust{.MileageID = mileageID}, OnBought(done));
}

void HalvenorNetworkManager::SendShopInfo(Call<> done) {
  if (AreShopsOpen()) return done();
  AskForShops(0, false, done);
}

void HalvenorNetworkManager::RefreshShopInfo(int shopID, Call<> done) { AskForShops(shopID, true, done); }

void HalvenorNetworkManager::SendShopBuy(int shopID, int slot, Call<RewardResult> done) {
  const auto onAnswer = [done](ShopBuyResult& answer) {
    LoadingOff();
    Player().GiveReward(answer.RewardResult, true, true);
    done(answer.RewardResult);
  };
  // The shops shown are no longer those of the server.
  const auto onFail = [](RequestErrorType error) {
    ShowOutdated();
    RequestErrorProcess(error);
  };
  Send(ShopBuyRequest{.ShopID = shopID, .Slot = slot}, onAnswer, {.OnFail = onFail});
}

void HalvenorNetworkManager::SendEncyclopediaReward(int characterDataID, Call<RewardResult> done) {
  Send(EncyclopediaRewardRequest{.CharacterDataID = characterDataID}, [=](EncyclopediaRewardResult& answer) {
    Player().GiveReward(answer.RewardResult, false, true);
    Player().UpdateEncyclopediaCharacterInfo(characterDataID);
    LoadingOff();
    done(answer.RewardResult);
  });
}

}  // namespace game
