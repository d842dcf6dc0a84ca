#include "battle/BattleSort.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <string>

using game::battle::BattleSort;

namespace {

struct Entry {
  int Key;
  char Name;
};

std::string SortedNames(std::vector<Entry> entries) {
  BattleSort(entries, [](const Entry& a, const Entry& b) { return b.Key - a.Key; });
  std::string names;
  for (const Entry& entry : entries) names += entry.Name;
  return names;
}

}  // namespace

// Where equal keys end up decides which skill is tried first: three entries change places, four keep their order.
TEST(BattleSort, LeavesEqualKeysWhereItsStepsPutThem) {
  EXPECT_EQ(SortedNames({{1, 'A'}}), "A");
  EXPECT_EQ(SortedNames({{1, 'A'}, {1, 'B'}}), "AB");
  EXPECT_EQ(SortedNames({{1, 'A'}, {1, 'C'}, {2, 'B'}}), "BCA");
  EXPECT_EQ(SortedNames({{1, 'A'}, {1, 'B'}, {1, 'C'}, {2, 'D'}}), "DABC");
}

TEST(BattleSort, SortsAnyNumberOfElements) {
  for (const int count : {16, 17, 64, 1000}) {
    std::vector<int> numbers;
    for (int i = 0; i < count; ++i) numbers.push_back(i * 7919 % 1009);
    std::vector<int> expected = numbers;
    std::sort(expected.begin(), expected.end());
    BattleSort(numbers, [](int a, int b) { return a < b ? -1 : a > b ? 1 : 0; });
    EXPECT_EQ(numbers, expected) << count;
  }
}

// Targets are sorted by comparisons that never answer "equal". With many equal keys the scans must stay in the list.
TEST(BattleSort, StaysInsideTheListWhenNothingIsEqual) {
  for (int count = 17; count < 200; ++count) {
    std::vector<int> numbers(static_cast<std::size_t>(count), 5);
    numbers[3] = 1;
    BattleSort(numbers, [](int a, int b) { return a > b ? 1 : -1; });
    EXPECT_EQ(std::count(numbers.begin(), numbers.end(), 5), count - 1);
    EXPECT_EQ(numbers.size(), static_cast<std::size_t>(count));
  }
}
