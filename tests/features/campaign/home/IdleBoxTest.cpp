/*
 * Checks how the time since the last collection becomes a fill step, a clock text and a limit, and
 * what a cleared stage earns meanwhile. Time is passed in as a span, so no test depends on the
 * real clock.
 */
#include "features/campaign/home/IdleBox.h"

#include <gmock/gmock.h>

#include "model/IdleRewards.h"
#include "support/DesignData.h"

using namespace game;

namespace {

TEST(IdleBox, FillsStepByStep) {
  const List<int> steps{5, 15, 30};
  struct Case {
    int Minutes;
    int Stage;
  };
  // The stage is the number of steps reached, and a step counts from its exact minute: 29 minutes
  // have passed 5 and 15 and give 2. The last step gives kFull instead of a count.
  for (const auto& [minutes, stage] : {Case{0, 0}, {4, 0}, {5, 1}, {29, 2}, {30, IdleBox::kFull}}) {
    EXPECT_EQ(IdleBox(TimeSpan::FromMinutes(minutes)).Stage(steps), stage) << minutes;
  }
}

TEST(IdleBox, TellsForHowLongUpToItsLimit) {
  constexpr int kHalfADay = 12 * 3600;
  // 3909 seconds are 3600 + 5 * 60 + 9.
  EXPECT_EQ(IdleBox(TimeSpan::FromSeconds(3909)).TimeText(kHalfADay), "01:05:09");
  EXPECT_FALSE(IdleBox(TimeSpan::FromSeconds(kHalfADay - 1)).IsAtLimit(kHalfADay));
  EXPECT_TRUE(IdleBox(TimeSpan::FromSeconds(kHalfADay)).IsAtLimit(kHalfADay));
  EXPECT_EQ(IdleBox(TimeSpan::FromDays(2)).TimeText(kHalfADay), "12:00:00");
  // Hours are not wrapped into days, so 25 stays 25 under a limit of 100 hours.
  EXPECT_EQ(IdleBox(TimeSpan::FromHours(25)).TimeText(100 * 3600), "25:00:00");
  EXPECT_TRUE(IdleBox(TimeSpan::FromSeconds(-3)).IsEmpty()) << "the device's clock was set back";
}

TEST(IdleBox, EarnsWhatTheLastClearedStagePays) {
  const DesignData data{DesignData::Tables{
      {"AutoBattleRewardData", R"(
          1 ConditionType=1 ConditionIndex=10103 PackageIndex=8
          2 ConditionType=1 ConditionIndex=10103 PackageIndex=9
          3 ConditionType=1 ConditionIndex=10103 RewardType=1 PackageIndex=8
          4 ConditionType=1 ConditionIndex=10104 PackageIndex=8)"},
      {"PackageData",
       "1 PackageID=8 ReceiveID=4 MinValue=3\n 2 PackageID=8 ReceiveID=2 MinValue=1\n 3 PackageID=9 ReceiveID=4 "
       "MinValue=7"}}};
  auto rates = IdleRewards(*data, 10103, {}, 1);
  // Rows 1 and 2 pay 3 + 7 gold. Row 3 has another reward type and row 4 another stage, and
  // counting either would give 13.
  EXPECT_EQ(rates[ItemID::Gold], 10);
  EXPECT_EQ(rates[ItemID::AccountEXP], 1);
  EXPECT_EQ(rates[ItemID::CharacterEXP], 0);
}

}  // namespace
