/*
 * Opens the player's missions, counts their progress and renews those of the day and the week.
 * Achieve() only reaches missions that are already shown; OpenMissions() adds the ones whose
 * conditions are met. RenewMissions() empties a group whose time is over, and OpenMissions() must
 * run after it to fill the group again. New missions and changed counts are collected in
 * turn.ChangedMissions.
 */
#include "standin/server/Missions.h"

#include <algorithm>

#include "core/TimeUtility.h"
#include "gamedata/Towers.h"
#include "gamedata/tables/MissionData.h"
#include "gamedata/tables/StageInfoData.h"
#include "standin/server/LevelSync.h"
#include "standin/server/Tickets.h"

namespace game::server {

using protocol::MissionInfo;
using protocol::MissionType;

// Creates the group and its points when they are missing, so callers can use both without a check.
Ref<protocol::MissionGroupInfo> MissionsOf(Turn& turn, MissionType type) {
  const auto group = FindOrAdd(turn.Player.MissionGroupInfoList, &protocol::MissionGroupInfo::Type, type);
  if (!group->MissionPoint) group->MissionPoint = MakeRef(protocol::MissionPointInfo{.Type = type});
  return group;
}

namespace {

// Campaign stages and tower floors are won only once, so a player runs out of them. So does the resonance of levels.
bool IsAnyLeft(const Turn& turn, Feat feat) {
  if (feat == Feat::kCharacterLevel) return IsAnyLevelLeft(turn);
  if (feat == Feat::kCampaignBattle) return turn.Player.LastClearedStage < turn.Constants.CampaignStageLimit;
  if (feat != Feat::kTowerFloor) return true;
  // One tower with a next floor is enough.
  return std::ranges::any_of(turn.Data.StageInfoDataStorage()->StageInfoDataDict(), [&](const auto& row) {
    return IsTower(row.second.StageType) && IsNextFloor(*turn.Player.InfiniteDungeonInfo, row.second);
  });
}

bool IsOpen(const Turn& turn, const MissionData& mission) {
  const List<std::int32_t>& claimed = turn.Mine.ClaimedMissions;
  // The mission before this one must have been claimed, not merely finished; 0 stands for none.
  return IsAnyLeft(turn, static_cast<Feat>(mission.ClearConditionType)) && !claimed.Contains(mission.ID) &&
         turn.Player.LastClearedStage >= mission.UnlockStageIndex &&
         (mission.PrerequisiteMission == 0 || claimed.Contains(mission.PrerequisiteMission));
}

// A mission counts up to its target and no further. Who has nothing left to do for it has done it.
std::int32_t Progress(const Turn& turn, const MissionData& mission, std::int32_t count) {
  const auto feat = static_cast<Feat>(mission.ClearConditionType);
  if (!IsAnyLeft(turn, feat)) return mission.ClearIndex;
  // For kStage the last cleared stage replaces the count: with a target of 20, stage 35 gives 20
  // and stage 12 gives 12.
  return std::min(feat == Feat::kStage ? turn.Player.LastClearedStage : count, mission.ClearIndex);
}

void SetCount(Turn& turn, const Ref<MissionInfo>& mission, const MissionData& data, std::int32_t count) {
  const std::int32_t before = std::exchange(mission->Count, Progress(turn, data, count));
  // A mission already at its target does not change any more and so is not reported again.
  if (before != mission->Count) turn.ChangedMissions.push_back(mission);
}

// ExpireTime holds the end of the period as noted at the last renewal, and `next` is the end of
// the present one. The group is renewed as soon as turn.Now reaches the noted end.
bool Renew(Turn& turn, MissionType type, DateTime next) {
  const auto group = MissionsOf(turn, type);
  group->ExpireTime = std::min(group->ExpireTime, next);  // the clock may have been ahead
  if (turn.Now < group->ExpireTime) return false;
  *group = {.Type = type, .MissionPoint = MakeRef(protocol::MissionPointInfo{.Type = type}), .ExpireTime = next};
  // Without this, IsOpen() would keep the claimed missions of the type closed in the new period
  // too.
  std::erase_if(turn.Mine.ClaimedMissions, [&](std::int32_t id) {
    const auto mission = turn.Data.MissionDataStorage()->GetMissionData(id);
    return mission && mission->Type == static_cast<std::int32_t>(type);
  });
  return true;
}

}  // namespace

void Achieve(Turn& turn, Feat feat, std::int32_t count) {
  for (const auto& group : turn.Player.MissionGroupInfoList) {
    for (const auto& mission : group->MissionList) {
      const auto data = turn.Data.MissionDataStorage()->GetMissionData(mission->MissionID);
      // A mission without a row in the table keeps its count.
      if (!data || data->ClearConditionType != static_cast<std::int32_t>(feat)) continue;
      SetCount(turn, mission, *data, mission->Count + count);
    }
  }
}

void OpenMissions(Turn& turn) {
  for (const auto& [id, data] : turn.Data.MissionDataStorage()->MissionDataDict()) {
    const auto group = MissionsOf(turn, static_cast<MissionType>(data.Type));
    if (const auto known = FindBy(group->MissionList, &MissionInfo::MissionID, id)) {
      SetCount(turn, known, data, known->Count);  // A mission for which nothing is left to do is done now.
    } else if (IsOpen(turn, data)) {
      // The count starts at 0, except where Progress() answers otherwise: a kStage mission begins
      // with the stages already cleared.
      const auto mission = MakeRef(MissionInfo{.MissionID = id, .Count = Progress(turn, data, 0)});
      group->MissionList.push_back(mission);
      turn.ChangedMissions.push_back(mission);
    }
  }
}

bool RenewMissions(Turn& turn) {
  const int hour = turn.Constants.DailyRefreshTime;
  const DateTime week = TimeUtility::CalculateLastWeeklyResetTime(turn.Now, Weekday::Monday, hour);
  // Both results are stored before they are joined: with the calls inside the `||`, a new day
  // would skip the renewal of the week.
  const bool isNewDay = Renew(turn, MissionType::Daily, turn.NextDay());
  // `week` is the latest Monday reset, so the present week ends seven days after it.
  const bool isNewWeek = Renew(turn, MissionType::Weekly, week + TimeSpan::FromDays(7));
  MissionsOf(turn, MissionType::Achievement)->ExpireTime = DateTime::From(2100, 1, 1);
  return isNewDay || isNewWeek;
}

}  // namespace game::server
