/*
 * Pins two pieces of shop arithmetic: the price left after a sale and the fee for another refresh.
 */
#include "gamedata/ShopRules.h"

#include <gmock/gmock.h>

using namespace game;

namespace {

TEST(ShopRules, ASalePriceIsRoundedToTheNearestWholeNumber) {
  const auto priceOf = [](int price, float saleRate) {
    return PriceOf(protocol::ShopSlotInfo{.SaleRate = saleRate, .Price = price}).Amount;
  };
  EXPECT_EQ(priceOf(1000, 0.25f), 750);
  // 455 less 30 percent is 318.5, which rounds up to 319.
  EXPECT_EQ(priceOf(455, 0.3f), 319);
  EXPECT_EQ(priceOf(455, 0), 455);
}

TEST(ShopRules, TheRefreshFeeGrowsAfterEverySecondRefresh) {
  ShopInfoData shop;
  shop.RefreshCurrencyCount = 50;
  std::vector<int> fees;
  for (int count = 0; count < 5; ++count) fees.push_back(RefreshFee(shop, count));
  // Counts 0 and 1 cost 50, 2 and 3 cost 100.
  EXPECT_THAT(fees, testing::ElementsAre(50, 50, 100, 100, 150));
}

}  // namespace
