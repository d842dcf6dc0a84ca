#include <algorithm>

#include "core/Numbers.h"
#include "core/RandomUtility.h"
#include "core/TimeUtility.h"
#include "gamedata/tables/CharacterShopData.h"
#include "gamedata/tables/MileageData.h"
#include "gamedata/tables/ShopInfoData.h"
#include "protocol/Growth.h"
#include "standin/server/Answers.h"
#include "standin/server/Missions.h"
#include "standin/server/Reward.h"

namespace game::server {

using namespace protocol;

namespace {

// The character shop

constexpr std::int32_t kPickUp = 100;  // the kind of shop that features one character

bool IsPickUp(const Turn& turn, std::int32_t shopID) {
  const auto info = turn.Data.ShopInfoDataStorage()->GetShopInfoData(shopID);
  return info && info->ShopType == kPickUp;
}

Row<CharacterShopData> OpenCharacterShop(const Turn& turn, std::int32_t shopID) {
  const auto shop = turn.Data.CharacterShopDataStorage()->GetCharacterShopData(shopID);
  Require(!!shop, Reason::kCharacterShopNotExists);
  Require(shop->StartTime <= turn.Now, Reason::kCharacterShopNotTime);
  Require(turn.Now < shop->EndTime, Reason::kCharacterShopExpired);
  return shop;
}

CharacterShopInfoResult GetCharacterShopInfo(Turn& turn, const CharacterShopInfoRequest&) {
  CharacterShopInfoResult result;
  for (const auto& [id, shop] : turn.Data.CharacterShopDataStorage()->CharacterShopDataDict()) {
    if (turn.Now < shop.StartTime || turn.Now >= shop.EndTime) continue;
    result.ShopList.push_back(MakeRef(CharacterShopInfo{.CharacterShopID = id, .ExpireTime = shop.EndTime}));
  }
  return result;
}

void PayDraws(Turn& turn, const CharacterShopData& shop, const CharacterShopBuyRequest& request) {
  const std::int32_t draws = request.IsTen ? 10 : 1;
  if (request.IsAD) {
    Require(!request.IsTen, Reason::kADRequestInvalidType);
    return turn.WatchAdvert(IsPickUp(turn, shop.ID) ? ADType::LimitedGacha : ADType::NormalGacha);
  }
  if (request.BuyType == CharacterShopBuyType::SubCurrency) {
    Require(shop.SubCurrencyID != 0, Reason::kItemInvalidID);
    return turn.Pay(shop.SubCurrencyID, shop.SubCurrencyCount * draws);
  }
  const float share = request.IsTen ? 1 - shop.Consecutive10Sale : 1;
  turn.Pay(shop.CurrencyID, ToInt(share * static_cast<float>(shop.CurrencyCount * draws)));
}

// Pulls for a featured character count by themselves; all others earn stamps.
void CountMileage(Turn& turn, Reward& reward, std::int32_t shopID, std::int32_t draws) {
  if (IsPickUp(turn, shopID)) {
    FindOrAdd(turn.Player.CharacterShopMileageList, &CharacterShopMileageInfo::CharacterShopID, shopID)->Count += draws;
    return;
  }
  const std::int64_t room = turn.Constants.MileageMax - turn.Count(ItemID::Mileage);
  reward.Item(ItemID::Mileage, std::min<std::int64_t>(room, turn.Constants.MileageValue * draws));
}

CharacterShopBuyResult CharacterShopBuy(Turn& turn, const CharacterShopBuyRequest& request) {
  const auto shop = OpenCharacterShop(turn, request.CharacterShopID);
  PayDraws(turn, *shop, request);
  const std::int32_t draws = request.IsTen ? 10 : 1;
  Reward reward(turn);
  for (std::int32_t i = 0; i < draws; ++i) reward.OneOf(shop->Package);
  CountMileage(turn, reward, shop->ID, draws);
  Achieve(turn, Feat::kCharacterShopDraw, draws);
  return {.RewardResult = reward.Result()};
}

CharacterShopMileageRewardResult CharacterShopMileageReward(Turn& turn,
                                                            const CharacterShopMileageRewardRequest& request) {
  const auto shop = OpenCharacterShop(turn, request.CharacterShopID);
  const auto mileage =
      FindBy(turn.Player.CharacterShopMileageList, &CharacterShopMileageInfo::CharacterShopID, shop->ID);
  Require(!!mileage, Reason::kCharacterShopMileageNotExists);
  Require(mileage->Count >= shop->MileageCeiling, Reason::kCharacterShopMileageNotEnough);
  mileage->Count -= shop->MileageCeiling;
  Reward reward(turn);
  if (shop->MileagePackageID != 0) return {.RewardResult = reward.Package(shop->MileagePackageID).Result()};
  return {.RewardResult = reward.Character(shop->PickupCharacterID).Result()};
}

// The steps are thresholds of one running total, which only the last one spends.
MileageRewardResult MileageReward(Turn& turn, const MileageRewardReqeust& request) {
  const auto& steps = *turn.Data.MileageDataStorage();
  const auto step = steps.GetMileageData(request.MileageID);
  List<std::int32_t>& received = turn.Player.ReceivedMileageReward;
  Require(!!step, Reason::kMileageRewardNotExists);
  Require(!received.Contains(step->ID), Reason::kMileageRewardAlreadyReceived);
  Require(turn.Count(ItemID::Mileage) >= step->Point, Reason::kMileageNotEnough);
  if (step->ID == steps.LastMilage()) {
    turn.Pay(ItemID::Mileage, step->Point);
    received.clear();
  } else {
    received.push_back(step->ID);
  }
  return {.RewardResult = Reward(turn).Package(step->PackageID).Result()};
}

// Goods

bool IsOffered(const Turn& turn, const ShopGoodsData& goods) {
  const std::int32_t stage = turn.Player.LastClearedStage;
  return turn.Player.Level >= goods.ConditionLevel && stage >= goods.ConditionStageMinID &&
         (goods.ConditionStageMaxID == 0 || stage <= goods.ConditionStageMaxID);
}

// One of each group.
List<Ref<ShopSlotInfo>> DrawGoods(const Turn& turn, std::int32_t shopID) {
  OrderedMap<std::int32_t, List<Row<ShopGoodsData>>> groups;
  for (const auto& goods : GroupIn(turn.Data.Goods.ShopGoodsList(), shopID)) {
    if (IsOffered(turn, *goods)) groups[goods->RateGroup].push_back(goods);
  }
  List<Ref<ShopSlotInfo>> slots;
  for (const auto& [group, rows] : groups) {
    const auto goods = RandomUtility::PickWeighted(
        rows, [](const auto& row) { return row->Rate; }, turn.RandomSource);
    const auto reward =
        MakeRef(RewardInfo{.RewardType = RewardType::Item, .TypeID = goods->ItemID, .Amount = goods->ItemNum});
    slots.push_back(MakeRef(ShopSlotInfo{.Slot = static_cast<std::int32_t>(slots.size()),
                                         .Reward = reward,
                                         .SaleRate = RandomUtility::GenerateRange(goods->SaleMinPer, goods->SaleMaxPer),
                                         .PriceType = goods->PriceType,
                                         .Price = goods->Price}));
  }
  return slots;
}

DateTime NextGoods(const Turn& turn, ShopReplaceType period) {
  const int hour = turn.Constants.DailyRefreshTime;
  switch (period) {
    case ShopReplaceType::Weekly:
      return TimeUtility::CalculateLastWeeklyResetTime(turn.Now, Weekday::Monday, hour) + TimeSpan::FromDays(7);
    case ShopReplaceType::Monthly: return TimeUtility::CalculateLastMonthDayResetTime(turn.Now, 1, hour).AddMonths(1);
    default: return turn.NextDay();
  }
}

Ref<ShopInfo> ShopOf(Turn& turn, const ShopInfoData& data) {
  const auto shop = FindOrAdd(turn.Mine.Shops, &ShopInfo::ShopID, data.ID);
  if (turn.Now < shop->ExpireTime) return shop;
  *shop = {.ShopID = data.ID, .SlotList = DrawGoods(turn, data.ID), .ExpireTime = NextGoods(turn, data.ReplaceType)};
  return shop;
}

void Refresh(Turn& turn, const ShopInfoData& data) {
  const auto shop = ShopOf(turn, data);
  turn.Pay(data.RefreshCurrencyID, data.RefreshCurrencyCount * (shop->RefreshCount / 2 + 1));
  ++shop->RefreshCount;
  shop->SlotList = DrawGoods(turn, data.ID);
}

ShopInfoResult GetShopInfo(Turn& turn, const ShopInfoRequest& request) {
  ShopInfoResult result;
  for (const auto& [id, data] : turn.Data.ShopInfoDataStorage()->ShopInfoDataDict()) {
    if (data.RefreshCurrencyID == 0) continue;  // the character shop
    if (request.IsRefresh && request.ShopID == id) Refresh(turn, data);
    result.ShopList.push_back(ShopOf(turn, data));
  }
  return result;
}

ShopBuyResult ShopBuy(Turn& turn, const ShopBuyRequest& request) {
  const auto shop = FindBy(turn.Mine.Shops, &ShopInfo::ShopID, request.ShopID);
  Require(!!shop, Reason::kShopNotExists);
  Require(turn.Now < shop->ExpireTime, Reason::kShopExpired);
  const auto slot = FindBy(shop->SlotList, &ShopSlotInfo::Slot, request.Slot);
  Require(!!slot, Reason::kShopSlotNotExists);
  Require(slot->BuyCount == 0, Reason::kShopBuyCountNotAvailable);
  turn.Pay(slot->PriceType, ToInt((1 - slot->SaleRate) * static_cast<float>(slot->Price)));
  ++slot->BuyCount;
  Achieve(turn, Feat::kShopPurchase);
  return {.RewardResult = Reward(turn).Info(*slot->Reward).Result()};
}

const RegisterAnswers kAnswers([](Answers& answers) {
  answers.On(GetCharacterShopInfo);
  answers.On(CharacterShopBuy);
  answers.On(CharacterShopMileageReward);
  answers.On(MileageReward);
  answers.On(GetShopInfo);
  answers.On(ShopBuy);
});

}  // namespace
}  // namespace game::server
