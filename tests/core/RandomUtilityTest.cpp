#include "core/RandomUtility.h"

#include <gmock/gmock.h>

#include <set>

using namespace game;
using ::testing::ElementsAre;
using ::testing::IsEmpty;
using ::testing::UnorderedElementsAre;

TEST(RandomUtility, PicksByWeight) {
  const auto weight = [](int value) { return value % 10; };
  std::set<int> picked;
  for (int i = 0; i < 300; ++i) picked.insert(RandomUtility::PickWeighted(List<int>{10, 21, 31, 40}, weight));
  EXPECT_THAT(picked, ElementsAre(21, 31)) << "who weighs nothing never wins, and equals both do";
  EXPECT_EQ(RandomUtility::PickWeighted(List<int>{10, 40}, weight), 0);
  EXPECT_THAT(RandomUtility::PickWeighted(List<int>{10, 21, 35}, 3, weight), UnorderedElementsAre(21, 35));
  EXPECT_THAT(RandomUtility::PickWeighted(List<int>(), 3, weight), IsEmpty());
}

TEST(RandomUtility, AChanceMeansWhatItSays) {
  for (int i = 0; i < 300; ++i) {
    EXPECT_FALSE(RandomUtility::GenerateProbResult(0, 3));
    EXPECT_TRUE(RandomUtility::GenerateProbResult(3, 3));
  }
}
