/*
 * Answers the requests about the character shop, the mileage rewards and the shops for goods. A
 * character shop's offer is worked out anew from the tables and the time, while the goods drawn
 * for a player are stored in turn.Mine.Shops, so that he buys what he was shown. GetShopInfo
 * therefore has to come before ShopBuy, which only looks up stored slots. What the player buys is
 * paid before Reward hands it over. The handlers are reached through their registration in
 * kAnswers.
 */
#include <algorithm>

#include "core/Numbers.h"
#include "core/RandomUtility.h"
#include "core/TimeUtility.h"
#include "gamedata/ShopRules.h"
#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/MileageData.h"
#include "gamedata/tables/PackageData.h"
#include "protocol/Growth.h"
#include "standin/server/Answers.h"
#include "standin/server/Missions.h"
#include "standin/server/Reward.h"

namespace game::server {

using namespace protocol;

namespace {

// The next reset is the last one plus one period. With a refresh hour of 4, Monday 03:00 still
// belongs to the week before, so the weekly result is that same Monday at 04:00. Periods not named
// here renew daily.
DateTime NextReplacement(const Turn& turn, ShopReplaceType period) {
  const int hour = turn.Constants.DailyRefreshTime;
  switch (period) {
    case ShopReplaceType::Weekly:
      return TimeUtility::CalculateLastWeeklyResetTime(turn.Now, Weekday::Monday, hour) + TimeSpan::FromDays(7);
    // Counting from the first of the month matters, since that day exists in every month and
    // AddMonths never has to shorten the date.
    case ShopReplaceType::Monthly: return TimeUtility::CalculateLastMonthDayResetTime(turn.Now, 1, hour).AddMonths(1);
    default: return turn.NextDay();
  }
}

// The character shop

const ShopInfoData& InfoOf(const Turn& turn, const CharacterShopData& shop) {
  const auto info = turn.Data.ShopInfoDataStorage()->GetShopInfoData(shop.ID);
  Require(!!info, Reason::kCharacterShopNotExists);
  return *info;
}

// The start belongs to the shop's time and the end does not, the same bounds as in
// GetCharacterShopInfo, so a shop that is listed can also be used at that moment.
Row<CharacterShopData> OpenCharacterShop(const Turn& turn, std::int32_t shopID) {
  const auto shop = turn.Data.CharacterShopDataStorage()->GetCharacterShopData(shopID);
  Require(!!shop, Reason::kCharacterShopNotExists);
  Require(shop->StartTime <= turn.Now, Reason::kCharacterShopNotTime);
  Require(turn.Now < shop->EndTime, Reason::kCharacterShopExpired);
  return shop;
}

// The characters of the highest grade that the shop can give.
List<std::int32_t> BonusCharacters(const Turn& turn, const CharacterShopData& shop) {
  List<std::int32_t> best;
  std::int32_t bestGrade = 0;
  for (const auto& row : turn.Data.PackageDataStorage()->GetPackageDataList(shop.Package)) {
    const auto character = turn.Data.CharacterDataStorage()->GetCharacterData(row->ReceiveID);
    // Rows whose ReceiveID is no character are passed over, as are grades below the best so far.
    if (!character || character->Grade < bestGrade) continue;
    // A better grade throws out what was gathered: grades 2, 3, 3, 1 leave the two characters of
    // grade 3.
    if (character->Grade > bestGrade) best.clear();
    bestGrade = character->Grade;
    best.push_back(character->ID);
  }
  return best;
}

// A shop with a ReplaceType ends at the next reset of that period and is then offered anew. It shows bonus characters,
// unless it is a pickup shop, which shows its own character.
CharacterShopInfo Offer(const Turn& turn, const CharacterShopData& shop) {
  const ShopInfoData& info = InfoOf(turn, shop);
  CharacterShopInfo offer{.CharacterShopID = shop.ID, .ExpireTime = shop.EndTime};
  // A shop without a period keeps its own end and carries no bonus characters.
  if (info.ReplaceType == ShopReplaceType::NoExpire) return offer;
  // The shop may close for good before the next reset, and then its own end is the one to show.
  offer.ExpireTime = std::min(shop.EndTime, NextReplacement(turn, info.ReplaceType));
  if (!IsPickupShop(info)) offer.BonusInfo = MakeRef(CharacterShopBonusInfo{BonusCharacters(turn, shop)});
  return offer;
}

CharacterShopInfoResult GetCharacterShopInfo(Turn& turn, const CharacterShopInfoRequest&) {
  CharacterShopInfoResult result;
  for (const auto& [id, shop] : turn.Data.CharacterShopDataStorage()->CharacterShopDataDict()) {
    if (shop.StartTime <= turn.Now && turn.Now < shop.EndTime) result.ShopList.push_back(MakeRef(Offer(turn, shop)));
  }
  return result;
}

std::int32_t DrawsOf(const CharacterShopBuyRequest& request) { return request.IsTen ? kTenDraws : 1; }

void PayDraws(Turn& turn, const CharacterShopData& shop, const CharacterShopBuyRequest& request) {
  if (request.IsAD) {
    const auto advert = DrawAdvertType(InfoOf(turn, shop));
    // An advert pays for one draw only, so a request for ten is refused, as is a shop that has no
    // advert.
    Require(advert && !request.IsTen, Reason::kADRequestInvalidType);
    return turn.WatchAdvert(*advert);
  }
  // Without this check a shop that has no second currency would be priced in item 0.
  Require(request.BuyType != CharacterShopBuyType::SubCurrency || shop.SubCurrencyID != 0, Reason::kItemInvalidID);
  turn.Pay(PriceOfDraws(shop, DrawsOf(request), request.BuyType));
}

// Draws of a pickup shop count by themselves; all others earn the item Mileage.
void CountMileage(Turn& turn, Reward& reward, const CharacterShopData& shop, std::int32_t draws) {
  if (IsPickupShop(InfoOf(turn, shop))) {
    FindOrAdd(turn.Player.CharacterShopMileageList, &CharacterShopMileageInfo::CharacterShopID, shop.ID)->Count +=
        draws;
    return;
  }
  // The gain is cut to what fits below the limit: with a limit of 1000, 995 held and 1 for each
  // draw, ten draws earn 5. At or above the limit the room is zero or less, and Reward::Stack
  // drops that.
  const std::int64_t room = turn.Constants.MileageMax - turn.Count(ItemID::Mileage);
  reward.Item(ItemID::Mileage, std::min<std::int64_t>(room, turn.Constants.MileageValue * draws));
}

CharacterShopBuyResult CharacterShopBuy(Turn& turn, const CharacterShopBuyRequest& request) {
  const auto shop = OpenCharacterShop(turn, request.CharacterShopID);
  // Payment comes first, so a request that cannot be paid draws nothing.
  PayDraws(turn, *shop, request);
  const std::int32_t draws = DrawsOf(request);
  Reward reward(turn);
  for (std::int32_t i = 0; i < draws; ++i) {
    // The list is built again for each draw because it depends on the encyclopedia, which the draw
    // before has just changed.
    reward.OneOf(DrawableCharacters(turn.Data, *shop, *turn.Player.EncyclopediaInfo));
  }
  CountMileage(turn, reward, *shop, draws);
  Achieve(turn, Feat::kCharacterShopDraw, draws);
  return {.RewardResult = reward.Result()};
}

CharacterShopMileageRewardResult CharacterShopMileageReward(Turn& turn,
                                                            const CharacterShopMileageRewardRequest& request) {
  const auto shop = OpenCharacterShop(turn, request.CharacterShopID);
  const auto mileage =
      FindBy(turn.Player.CharacterShopMileageList, &CharacterShopMileageInfo::CharacterShopID, shop->ID);
  // The entry exists only once CountMileage has counted a draw in this pickup shop.
  Require(!!mileage, Reason::kCharacterShopMileageNotExists);
  Require(mileage->Count >= shop->MileageCeiling, Reason::kCharacterShopMileageNotEnough);
  // Only the ceiling is taken and the rest stays for next time: 130 with a ceiling of 100 leaves
  // 30.
  mileage->Count -= shop->MileageCeiling;
  Reward reward(turn);
  // A package, where the shop names one, takes the place of the pickup character.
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
  // With steps at 100, 200 and 300, the first two are only noted as received. The third takes 300
  // and empties the list, so a new round begins with whatever is left over, 20 out of 320.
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

// A sale is a whole number of per cent, so that the label on the slot tells the price exactly.
float DrawSaleRate(const Turn& turn, const ShopGoodsData& goods) {
  const std::int32_t least = ToInt(goods.SaleMinPer * 100);
  const std::int32_t most = ToInt(goods.SaleMaxPer * 100);
  // Limits of 0.1 and 0.3 become 10 and 30, and the draw from 10 up to but not including 31 may
  // give 25, a rate of 0.25. When the limits leave no range, the lower one is taken without a
  // draw.
  return static_cast<float>(most > least ? turn.RandomSource(least, most + 1) : least) / 100;
}

// One of each group.
List<Ref<ShopSlotInfo>> DrawGoods(const Turn& turn, std::int32_t shopID) {
  // Groups arise only from goods that the player is offered, so no group is empty when one of its
  // rows is drawn, and a group with nothing to offer gets no slot.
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
    // The slot's number is its position, counted from 0, and ShopBuy finds it by that number.
    slots.push_back(MakeRef(ShopSlotInfo{.Slot = static_cast<std::int32_t>(slots.size()),
                                         .Reward = reward,
                                         .SaleRate = DrawSaleRate(turn, *goods),
                                         .PriceType = goods->PriceType,
                                         .Price = goods->Price}));
  }
  return slots;
}

Ref<ShopInfo> ShopOf(Turn& turn, const ShopInfoData& data) {
  const auto shop = FindOrAdd(turn.Mine.Shops, &ShopInfo::ShopID, data.ID);
  const DateTime next = NextReplacement(turn, data.ReplaceType);
  shop->ExpireTime = std::min(shop->ExpireTime, next);  // the clock may have been ahead
  // Until it expires the shop comes back with its slots and what was bought. After that the whole
  // record is replaced, so RefreshCount starts anew as well.
  if (turn.Now < shop->ExpireTime) return shop;
  *shop = {.ShopID = data.ID, .SlotList = DrawGoods(turn, data.ID), .ExpireTime = next};
  return shop;
}

void Refresh(Turn& turn, const ShopInfoData& data) {
  // ShopOf comes first so that an expired shop is renewed before the fee is worked out, which
  // depends on the refreshes since the last reset.
  const auto shop = ShopOf(turn, data);
  turn.Pay(data.RefreshCurrencyID, RefreshFee(data, shop->RefreshCount));
  ++shop->RefreshCount;
  // All slots are replaced, bought ones too, but the time of expiry stays.
  shop->SlotList = DrawGoods(turn, data.ID);
}

ShopInfoResult GetShopInfo(Turn& turn, const ShopInfoRequest& request) {
  ShopInfoResult result;
  for (const auto& [id, data] : turn.Data.ShopInfoDataStorage()->ShopInfoDataDict()) {
    if (data.RefreshCurrencyID == 0) continue;  // the character shop
    // The refresh has to come before ShopOf is listed, so that the answer shows the new slots. The
    // other shops are listed in any case.
    if (request.IsRefresh && request.ShopID == id) Refresh(turn, data);
    result.ShopList.push_back(ShopOf(turn, data));
  }
  return result;
}

ShopBuyResult ShopBuy(Turn& turn, const ShopBuyRequest& request) {
  // This does not go through ShopOf, which would redraw an expired shop: the requested slot number
  // could then mean other goods than the player saw.
  const auto shop = FindBy(turn.Mine.Shops, &ShopInfo::ShopID, request.ShopID);
  Require(!!shop, Reason::kShopNotExists);
  Require(turn.Now < shop->ExpireTime, Reason::kShopExpired);
  const auto slot = FindBy(shop->SlotList, &ShopSlotInfo::Slot, request.Slot);
  Require(!!slot, Reason::kShopSlotNotExists);
  // Each slot sells once, until a refresh or a reset draws new ones.
  Require(slot->BuyCount == 0, Reason::kShopBuyCountNotAvailable);
  turn.Pay(PriceOf(*slot));
  ++slot->BuyCount;
  Achieve(turn, Feat::kShopPurchase);
  // WithoutAutoDismantling has to stand before Info, because the setting is read at the moment a
  // piece is added.
  return {.RewardResult = Reward(turn).WithoutAutoDismantling().Info(*slot->Reward).Result()};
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
