#include <gtest/gtest.h>

#include "gamedata/Tables.h"
#include "support/DesignData.h"

using namespace game;

namespace {

TEST(SkillTable, TheHighestLevelOfALineIsTheLastOneReachedBeforeAGap) {
  const DesignData data({{"SkillData", R"(
      1001 RequireLevel=1
      1002 RequireLevel=10
      1003 RequireLevel=20
      2001 RequireLevel=1
      2003 RequireLevel=20
    )"}});
  const auto highest = [&](int line, int level) {
    const auto row = data->SkillDataStorage()->GetAvailableHighestSkillData(line, level);
    return row ? row->ID : 0;
  };
  EXPECT_EQ(highest(1001, 15), 1002);
  EXPECT_EQ(highest(1001, 25), 1003);
  EXPECT_EQ(highest(1001, 0), 0);
  EXPECT_EQ(highest(2001, 25), 2001);
}

}  // namespace
