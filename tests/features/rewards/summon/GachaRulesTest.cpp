/*
 * Tests the rules of the summon shop: what a number of draws costs, which mileage tier comes next,
 * which tab a shortcut opens and how a rate is written. The tests of prices, mileage and tabs put
 * a small table into a local DesignData, which the rule then reads. The last one loads the real
 * tables from content/LogicData instead, so a change of game data alone can break it.
 */
#include "features/rewards/summon/GachaRules.h"

#include <gmock/gmock.h>

#include <map>

#include "core/Folders.h"
#include "gamedata/tables/PackageData.h"
#include "standin/server/ServerTables.h"
#include "support/DesignData.h"

using namespace game;
using protocol::CharacterShopBuyType;

namespace {

TEST(GachaRules, TicketsPayOnlyWhenThereAreEnoughForAllDraws) {
  const DesignData data{{"CharacterShopData", R"(
      1 CurrencyID=5 CurrencyCount=30 SubCurrencyID=6 SubCurrencyCount=1 Consecutive10Sale=0.1 StartTime="0" EndTime="0"
      2 CurrencyID=14 CurrencyCount=30 StartTime="0" EndTime="0")"}};
  // Tickets and currency are never mixed: with 9 tickets for 10 draws the whole price is paid in
  // item 5. That price is 30 * 10 less a tenth, 270, while shop 2 has no Consecutive10Sale and
  // asks the full 300.
  const struct {
    int Shop, Draws, Tickets;
    int Item, Amount;
  } cases[] = {{1, 1, 0, 5, 30},   {1, 1, 5, 6, 1},    {1, 10, 5, 5, 270},
               {1, 10, 9, 5, 270}, {1, 10, 10, 6, 10}, {2, 10, 0, 14, 300}};
  for (const auto& one : cases) {
    SCOPED_TRACE(Format("shop {0}, {1} draws, {2} tickets", one.Shop, one.Draws, one.Tickets));
    const auto price =
        PriceOfDraws(*data->CharacterShopDataStorage()->GetCharacterShopData(one.Shop), one.Draws, one.Tickets);
    EXPECT_EQ(price.Pay.ItemID, one.Item);
    EXPECT_EQ(price.Pay.Amount, one.Amount);
    EXPECT_EQ(price.BuyType, one.Item == 6 ? CharacterShopBuyType::SubCurrency : CharacterShopBuyType::Currency);
  }
}

TEST(GachaRules, TheMileageTierIsTheOneAfterTheLastReceived) {
  const DesignData data{{"MileageData", "1 Point=100\n2 Point=200\n3 Point=300"}};
  EXPECT_EQ(NextMileageTier({})->ID, 1);
  EXPECT_EQ(NextMileageTier({1, 2})->ID, 3);
  // After the last tier the mileage starts over at the first.
  EXPECT_EQ(NextMileageTier({1, 2, 3})->ID, 1);
}

TEST(GachaRules, ThereIsNoMileageTierWithoutATable) {
  const DesignData data{{"MileageData", ""}};
  EXPECT_FALSE(NextMileageTier({}));
}

TEST(GachaRules, AShortcutLeadsToTheFirstShopOfItsKind) {
  const DesignData data{{"ShopInfoData", "1 Name=a\n3 Name=b\n6 Name=c\n7 ShopType=100"}};
  List<Ref<protocol::CharacterShopInfo>> shops;
  // The result is a position in this list, not a shop ID: shop 1 stands at 1, shop 3 at 2 and shop
  // 6 at 0. A kind without a shop also gives 0.
  for (const int id : {6, 1, 3}) shops.push_back(MakeRef(protocol::CharacterShopInfo{.CharacterShopID = id}));
  EXPECT_EQ(TabOfShortcut(shops, ShortcutType::Gacha), 1);
  EXPECT_EQ(TabOfShortcut(shops, ShortcutType::GachaRealm), 2);
  EXPECT_EQ(TabOfShortcut(shops, ShortcutType::GachaFriend), 0);
  EXPECT_EQ(TabOfShortcut(shops, ShortcutType::GachaPickup), 0) << "there is none";
  shops.push_back(MakeRef(protocol::CharacterShopInfo{.CharacterShopID = 7}));
  EXPECT_EQ(TabOfShortcut(shops, ShortcutType::GachaPickup), 3);
}

TEST(GachaRules, ARateHasTwoOrThreeDecimals) {
  EXPECT_EQ(RateText(5), "5.00%");
  EXPECT_EQ(RateText(0.125f), "0.125%");
}

TEST(GachaRules, TheCampaignPaysForADrawOfTenAndTheFirstMileageBox) {
  const server::ServerTables data{ProjectPath("content/LogicData")};
  std::map<int, int> earned;
  for (const auto& [package, rows] : data.PackageDataStorage()->PackageDataDict()) {
    if (package < 10101 || package > 10310) continue;
    for (const auto& row : rows) earned[row->ReceiveID] += row->ReceiveType == 0 ? row->MinValue : 0;
  }
  // Whole draws that the cash from the packages buys, at the single price without the discount for
  // ten.
  const int forCash = earned[ItemID::Cash] / data.CharacterShopDataStorage()->GetCharacterShopData(1)->CurrencyCount;
  EXPECT_GE(earned[ItemID::CharacterShopTicket], kTenDraws);
  EXPECT_GT(earned[ItemID::RealmCharacterShopTicket], 0);
  EXPECT_GE(earned[ItemID::CharacterShopTicket] + earned[ItemID::RealmCharacterShopTicket] + forCash,
            data.MileageDataStorage()->GetMileageData(1)->Point);
}

}  // namespace
