/*
 * Decides which missions are listed, in what order, and whether something can be claimed. IsListed
 * and IsComplete are shared by the list, the ids for a claim and the notices, so these agree with
 * each other. The last notice combines the three before it.
 */
#include "features/rewards/missions/MissionRules.h"

#include <algorithm>
#include <tuple>

#include "gamedata/Data.h"
#include "gamedata/tables/MissionData.h"
#include "player/ClientDataManager.h"
#include "ui/kit/Tap.h"
#include "ui/widgets/UINoticeBase.h"

namespace game {
namespace {

using protocol::MissionInfo;
using protocol::MissionType;

const RegisterNotice kNotices[] = {
    {"DailyMission", [] { return HasMissionReward(MissionType::Daily); }},
    {"WeeklyMission", [] { return HasMissionReward(MissionType::Weekly); }},
    {"Achievement", [] { return HasMissionReward(MissionType::Achievement); }},
    {"Mission", {"DailyMission", "WeeklyMission", "Achievement"}},
};

Row<MissionData> RowOf(const MissionInfo& mission) {
  return Data().MissionDataStorage()->GetMissionData(mission.MissionID);
}

bool IsListed(const Ref<MissionInfo>& mission) {
  // The test for a row keeps out missions that the game data does not know. IsComplete and
  // SortKeyOf rely on it and read the row unchecked.
  return !mission->IsClear && mission->MissionID < MissionDataStorage::kGuideStartMissionID && RowOf(*mission);
}

bool IsComplete(const MissionInfo& mission) { return mission.Count >= RowOf(mission)->ClearIndex; }

auto SortKeyOf(const Ref<MissionInfo>& mission) {
  // A target of 0 would otherwise be a division by zero.
  const int target = std::max(1, RowOf(*mission)->ClearIndex);
  const float ratio = static_cast<float>(mission->Count) / static_cast<float>(target);
  // False sorts before true, so complete missions lead. The negated ratio puts 8 of 10 (-0.8)
  // before 3 of 10 (-0.3), and equal ratios go by id.
  return std::tuple(!IsComplete(*mission), -ratio, mission->MissionID);
}

}  // namespace

Missions ListedMissions(const protocol::MissionGroupInfo& group) {
  Missions listed;
  std::ranges::copy_if(group.MissionList, std::back_inserter(listed), IsListed);
  std::ranges::sort(listed, {}, SortKeyOf);
  return listed;
}

List<int> CompleteMissionIDs(const protocol::MissionGroupInfo& group) {
  List<int> ids;
  for (const auto& mission : group.MissionList) {
    // IsListed has to come first, because IsComplete needs the row.
    if (IsListed(mission) && IsComplete(*mission)) ids.push_back(mission->MissionID);
  }
  return ids;
}

bool HasMissionReward(MissionType type) {
  const auto group = Player().GetMissionGroupInfo(type);
  if (!group || IsLocked(ContentLimitDataType::kIconMission)) return false;
  return !CompleteMissionIDs(*group).empty() || !ReachedTiers(*group).empty();
}

}  // namespace game
