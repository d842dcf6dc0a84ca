/*
 * Feeds small handwritten SkillData tables through the storage and checks how rows are looked up
 * by level and how numbered columns become lists.
 */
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
    // No row becomes 0, as for level 0, which is below the first requirement.
    return row ? row->ID : 0;
  };
  EXPECT_EQ(highest(1001, 15), 1002);
  EXPECT_EQ(highest(1001, 25), 1003);
  EXPECT_EQ(highest(1001, 0), 0);
  // Level 25 would do for 2003, but 2002 is missing and the search stops at the gap.
  EXPECT_EQ(highest(2001, 25), 2001);
}

TEST(SkillTable, ClosesUpTheGapsBetweenItsNumberedColumns) {
  const DesignData data(
      {{"SkillData",
        "7 HitAction1=0 HitActionStart1=5 HitAction2=2 HitActionStart2=10 HitActionFrame2=20 HitActionRange2=30 "
        "Buff3=7 BuffValue3=0.5 RangeUse=2 FixDirection=2"}});
  const SkillData& skill = *data->SkillDataStorage()->GetSkillData(7);
  // HitAction1 is 0, so the whole first column group is dropped, its start of 5 included. The four
  // lists stay in step: index 0 in each belongs to HitAction2. Buff3 moves up to index 0 likewise.
  EXPECT_EQ(skill.HitActions, List<std::int32_t>{2});
  EXPECT_EQ(skill.HitActionStarts, List<std::int32_t>{10});
  EXPECT_EQ(skill.HitActionFrames, List<std::int32_t>{20});
  EXPECT_EQ(skill.HitActionRanges, List<std::int32_t>{30});
  ASSERT_EQ(skill.BuffApplyingInfos.size(), 1u);
  EXPECT_EQ(skill.BuffApplyingInfos[0].Buff, 7);
  EXPECT_EQ(skill.BuffApplyingInfos[0].BuffValue, 0.5F);
  EXPECT_TRUE(skill.RangeUse) << "anything but 0";
  EXPECT_FALSE(skill.FixDirection) << "only 1";
}

}  // namespace
