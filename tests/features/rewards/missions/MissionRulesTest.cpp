/*
 * Checks which missions are listed, in which order, and when the dot for a waiting reward shows.
 * Each test gives the player one group of missions through Hold and asks the rules about it.
 * Progress is measured against ClearIndex in the table, points against the three thresholds.
 */
#include "features/rewards/missions/MissionRules.h"
#include "support/DesignData.h"
#include "support/UiTest.h"

using namespace game;
using protocol::MissionType;
using ::testing::ElementsAre;

namespace {

struct MissionRules : UiTest {
  // Replaces all groups, so the player holds just this one. The returned group is the one the
  // player holds, so later changes to it count.
  Ref<protocol::MissionGroupInfo> Hold(MissionType type, int points, std::initializer_list<protocol::MissionInfo> all) {
    const auto group = MakeRef(protocol::MissionGroupInfo{
        .Type = type, .MissionPoint = MakeRef(protocol::MissionPointInfo{.Type = type, .Point = points})});
    for (const auto& mission : all) group->MissionList.push_back(MakeRef<protocol::MissionInfo>(mission));
    EditPlayer().MissionGroupInfoList = {group};
    return group;
  }

  DesignData data{{{"GameConstants", "MissionProgressThreshold=[20,40,60]"},
                   {"ContentLimitData", "28 ConditionValue=0"},
                   {"MissionData", R"(
                      1 Type=1 ClearIndex=10
                      2 Type=1 ClearIndex=2
                      3 Type=1 ClearIndex=4
                      4 Type=1 ClearIndex=10
                      5 Type=1 ClearIndex=1
                      6 Type=1 ClearIndex=1
                      910001 Type=3 ClearIndex=1)"}}};
};

// Mission 5 is complete. Mission 1 is at 9/10, 2 and 3 are both at one half and go by their id,
// and 4 has not begun. Left out are 6 with its flag set, 910001 of another type and 77 without a
// row.
TEST_F(MissionRules, CompleteMissionsComeFirstThenThoseThatAreFurtherAlong) {
  const auto group =
      Hold(MissionType::Daily, 0, {{3, 2}, {1, 9}, {2, 1}, {4, 0}, {5, 1}, {6, 1, true}, {910001, 1}, {77, 1}});
  std::vector<int> listed;
  for (const auto& mission : ListedMissions(*group)) listed.push_back(mission->MissionID);
  EXPECT_THAT(listed, ElementsAre(5, 1, 2, 3, 4));
  EXPECT_THAT(CompleteMissionIDs(*group), ElementsAre(5));
}

// At 45 points the boxes at 20 and 40 are reached. They are numbers 1 and 2 for the daily missions
// but 4 and 5 for the weekly ones. Achievements have no boxes, so their points do not matter.
TEST_F(MissionRules, TheDotShowsForACompleteMissionOrAReachedBox) {
  const struct {
    MissionType Type;
    int Points;
    List<int> Received;
    protocol::MissionInfo Mission;
    bool HasDot;
  } cases[] = {
      {MissionType::Daily, 19, {}, {2, 1}, false},
      {MissionType::Daily, 19, {}, {2, 2}, true},
      {MissionType::Daily, 20, {}, {2, 1}, true},
      {MissionType::Daily, 45, {1, 2}, {2, 1}, false},
      {MissionType::Weekly, 45, {4}, {2, 1}, true},
      {MissionType::Weekly, 45, {4, 5}, {2, 1}, false},
      {MissionType::Achievement, 45, {}, {910001, 1}, false},
  };
  for (const auto& one : cases) {
    Hold(one.Type, one.Points, {one.Mission})->ReceivedRewardTier = one.Received;
    EXPECT_EQ(HasMissionReward(one.Type), one.HasDot) << "case " << &one - cases;
  }
  EXPECT_FALSE(HasMissionReward(MissionType::Daily)) << "the player holds no such group";
}

}  // namespace
