/*
 * Checks weighted picks, ranges and chances in two ways. Where the source of numbers is built in,
 * 300 rounds make a missing result practically impossible; where the caller passes a source, it is
 * scripted and the pick can be foretold.
 */
#include "core/RandomUtility.h"

#include <gmock/gmock.h>

#include <cmath>
#include <set>

using namespace game;
using ::testing::ElementsAre;
using ::testing::IsEmpty;
using ::testing::UnorderedElementsAre;

TEST(RandomUtility, PicksByWeight) {
  // The last digit is the weight, so 10 and 40 weigh nothing while 21 and 31 weigh 1 each.
  const auto weight = [](int value) { return value % 10; };
  std::set<int> picked;
  for (int i = 0; i < 300; ++i) picked.insert(RandomUtility::PickWeighted(List<int>{10, 21, 31, 40}, weight));
  EXPECT_THAT(picked, ElementsAre(21, 31)) << "who weighs nothing never wins, and equals both do";
  // With no weight at all there is no winner, and the default value comes back.
  EXPECT_EQ(RandomUtility::PickWeighted(List<int>{10, 40}, weight), 0);
  // Three are asked for, but only two can win, so the result is shorter.
  EXPECT_THAT(RandomUtility::PickWeighted(List<int>{10, 21, 35}, 3, weight), UnorderedElementsAre(21, 35));
  EXPECT_THAT(RandomUtility::PickWeighted(List<int>(), 3, weight), IsEmpty());
}

TEST(RandomUtility, TheCallersSourceDecidesThePick) {
  // The running sums are 1 for b, 3 for d and 4 for e: draw 0 falls to b, 1 and 2 to d, 3 to e.
  // The leading a must not win at 0.
  const RandomUtility::WeightedList<char> list{{0, 'a'}, {1, 'b'}, {0, 'c'}, {2, 'd'}, {1, 'e'}};
  std::string picked;
  for (int draw = 0; draw <= 4; ++draw) {
    picked += RandomUtility::WeightedRandomSelect(list, [draw](int, int) { return draw; });
  }
  EXPECT_EQ(picked, "bddee") << "the last draw lies beyond all weights";

  List<int> totals;
  // Picks the first entry with weight and records the total offered, which falls by 1, 2 and 1 as
  // b, d and e leave.
  const auto lowest = [&](int min, int max) {
    totals.push_back(max);
    return min;
  };
  EXPECT_THAT(RandomUtility::WeightedRandomSelect(list, 4, lowest), ElementsAre('b', 'd', 'e'));
  EXPECT_THAT(totals, ElementsAre(4, 3, 1, 0)) << "what was picked weighs no more";
}

TEST(RandomUtility, ASelectionNeedsSomethingToWin) {
  using Letters = RandomUtility::WeightedList<char>;
  EXPECT_THAT([] { RandomUtility::WeightedRandomSelect(Letters()); },
              testing::ThrowsMessage<std::invalid_argument>(testing::StrEq("Empty List")));
  EXPECT_THROW(RandomUtility::WeightedRandomSelect(Letters{{0, 'a'}}, 0), std::invalid_argument);
  EXPECT_EQ(RandomUtility::WeightedRandomSelect(Letters{{0, 'a'}, {5, 'b'}}), 'b');
}

TEST(RandomUtility, DoublesFillTheirRange) {
  std::set<double> wholes;
  // Rounding down sorts the draws into three unit steps; a 2 would mean the upper bound had been
  // exceeded or reached.
  for (int i = 0; i < 300; ++i) wholes.insert(std::floor(RandomUtility::GenerateRange(-1.0, 2.0)));
  EXPECT_THAT(wholes, ElementsAre(-1, 0, 1));
}

TEST(RandomUtility, AChanceMeansWhatItSays) {
  for (int i = 0; i < 300; ++i) {
    EXPECT_FALSE(RandomUtility::GenerateProbResult(0, 3));
    EXPECT_TRUE(RandomUtility::GenerateProbResult(3, 3));
    EXPECT_FALSE(RandomUtility::doProbabilisticJudgement(0));
    EXPECT_TRUE(RandomUtility::doProbabilisticJudgement(1));
  }
}
