/*
 * Runs the pool on plain integers, with callbacks that record what it makes, hands out and
 * destroys.
 */
#include "core/ObjectPool.h"

#include <gmock/gmock.h>

#include <set>
#include <vector>

namespace {

using ::testing::ElementsAre;
using ::testing::IsEmpty;

// The objects are numbers, counted as they are made.
class ObjectPoolTest : public ::testing::Test {
 protected:
  int made = 0;
  std::set<int> inUse;
  std::vector<int> destroyed;
  // Has to stay the last member: its constructor already makes three objects and so uses the
  // counter above.
  game::ObjectPool<int> pool{3, [this](int one) { return !inUse.contains(one); }, [this] { return ++made; },
                             [this](int one) { inUse.insert(one); }, [this](int one) { destroyed.push_back(one); }};
};

TEST_F(ObjectPoolTest, GrowsOnlyWhenAllAreInUseAndHandsOutTheOldest) {
  EXPECT_EQ(made, 3);
  EXPECT_THAT(inUse, IsEmpty());
  for (const int expected : {1, 2, 3, 4}) EXPECT_EQ(pool.PopObject(), expected);
  EXPECT_THAT(inUse, ElementsAre(1, 2, 3, 4));
  // Frees 2 and 4 behind the pool's back; it asks the callback and takes 2, making nothing.
  inUse = {1, 3};
  EXPECT_EQ(pool.PopObject(), 2);
  EXPECT_EQ(made, 4);
}

TEST_F(ObjectPoolTest, ClearDestroysEachOnceAndBeginsAnew) {
  pool.PopObject();
  // Destroys 1 as well, although it is in use.
  pool.Clear();
  pool.Clear();
  EXPECT_THAT(destroyed, ElementsAre(1, 2, 3));
  EXPECT_EQ(pool.PopObject(), 4);
}

}  // namespace
