#include "features/rewards/missions/MissionRules.h"

#include <algorithm>
#include <tuple>

#include "gamedata/Data.h"
#include "gamedata/tables/GameConstantsData.h"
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
  return !mission->IsClear && mission->MissionID < MissionDataStorage::kGuideStartMissionID && RowOf(*mission);
}

bool IsComplete(const MissionInfo& mission) { return mission.Count >= RowOf(mission)->ClearIndex; }

auto SortKeyOf(const Ref<MissionInfo>& mission) {
  const int target = std::max(1, RowOf(*mission)->ClearIndex);
  const float ratio = static_cast<float>(mission->Count) / static_cast<float>(target);
  return std::tuple(!IsComplete(*mission), -ratio, mission->MissionID);
}

MissionBox::State StateOf(const protocol::MissionGroupInfo& group, int tier, int threshold) {
  if (group.ReceivedRewardTier.Contains(tier)) return MissionBox::State::kReceived;
  return PointsOf(group) >= threshold ? MissionBox::State::kReached : MissionBox::State::kAhead;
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
    if (IsListed(mission) && IsComplete(*mission)) ids.push_back(mission->MissionID);
  }
  return ids;
}

List<MissionBox> BoxesOf(const protocol::MissionGroupInfo& group) {
  if (group.Type == MissionType::Achievement) return {};
  const auto& thresholds = Player().GameConstants().MissionProgressThreshold;
  int tier = group.Type == MissionType::Weekly ? static_cast<int>(thresholds.size()) : 0;
  List<MissionBox> boxes;
  for (const int threshold : thresholds) {
    ++tier;
    boxes.push_back({.Tier = tier, .Threshold = threshold, .Is = StateOf(group, tier, threshold)});
  }
  return boxes;
}

List<int> ReachedTiers(const protocol::MissionGroupInfo& group) {
  List<int> tiers;
  for (const MissionBox& box : BoxesOf(group)) {
    if (box.Is == MissionBox::State::kReached) tiers.push_back(box.Tier);
  }
  return tiers;
}

int PointsOf(const protocol::MissionGroupInfo& group) { return group.MissionPoint ? group.MissionPoint->Point : 0; }

bool HasMissionReward(MissionType type) {
  const auto group = Player().GetMissionGroupInfo(type);
  if (!group || IsLocked(ContentLimitDataType::kIconMission)) return false;
  return !CompleteMissionIDs(*group).empty() || !ReachedTiers(*group).empty();
}

}  // namespace game
