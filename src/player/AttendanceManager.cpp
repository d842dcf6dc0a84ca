/*
 * Works out which attendance rewards can be taken, from the player's records and the attendance
 * table. A record holds the day reached and the list of days whose rewards were taken; the bonus
 * for all days is noted in the same list under day 0. GetAttendanceItem adds to that list, and the
 * state queries read it.
 */
#include "player/AttendanceManager.h"

#include "core/Records.h"
#include "core/TimeUtility.h"
#include "gamedata/Data.h"
#include "gamedata/tables/AttendanceData.h"
#include "player/ClientDataManager.h"
#include "protocol/growth/Attendance.h"

namespace game {
namespace {

Ref<protocol::AttendanceInfo> FindInfo(int attendanceID) {
  return FindBy(Player().AttendanceList, &protocol::AttendanceInfo::AttendanceID, attendanceID);
}

// Starts at day 1, so the bonus noted under day 0 does not count. For a lastDay of 0 the result is
// true.
bool AreDaysTaken(const protocol::AttendanceInfo& info, int lastDay) {
  for (int day = 1; day <= lastDay; ++day) {
    if (!info.ReceivedRewardList.Contains(day)) return false;
  }
  return true;
}

}  // namespace

// With Day at 3 and only day 1 taken, day 1 is AlreadyGet, day 2 GetAble, day 3 Current and day 4
// Disable.
AttendanceManager::AttendanceState AttendanceManager::GetAttendanceState(int attendanceID, int day) const {
  const auto info = FindInfo(attendanceID);
  if (!info || info->Day < day) return AttendanceState::Disable;
  if (info->ReceivedRewardList.Contains(day)) return AttendanceState::AlreadyGet;
  return info->Day == day ? AttendanceState::Current : AttendanceState::GetAble;
}

AttendanceManager::AttendanceState AttendanceManager::GetLastAttendanceState(int attendanceID) const {
  const auto info = FindInfo(attendanceID);
  const auto row = Data().AttendanceDataStorage()->GetAttendanceData(attendanceID);
  if (!info || !row || info->Day < row->MaxDay) return AttendanceState::Disable;
  if (info->ReceivedRewardList.Contains(kBonusDay)) return AttendanceState::AlreadyGet;
  // The bonus opens only after every daily reward is taken: with a MaxDay of 7, a missing day 4
  // keeps it at Disable even on day 7.
  return AreDaysTaken(*info, row->MaxDay) ? AttendanceState::Current : AttendanceState::Disable;
}

bool AttendanceManager::AnyItemGetAble(int attendanceID) const {
  const auto info = FindInfo(attendanceID);
  const auto row = Data().AttendanceDataStorage()->GetAttendanceData(attendanceID);
  const DateTime now = TimeUtility::ServerBaseUtcNow();
  // Both ends of the period still count as open.
  if (!info || !row || now < row->StartTime || now > row->EndTime) return false;
  if (!AreDaysTaken(*info, info->Day)) return true;
  // Reached when all days so far are taken, so just the bonus can be left.
  return attendanceID == kBonusAttendanceID && GetLastAttendanceState(attendanceID) == AttendanceState::Current;
}

void AttendanceManager::GetAttendanceItem(int id, int day) {
  GetOrAddAttendanceInfo(id)->ReceivedRewardList.push_back(day);
}

Ref<protocol::AttendanceInfo> AttendanceManager::GetOrAddAttendanceInfo(int attendanceID) {
  const auto info = FindOrAdd(EditPlayer().AttendanceList, &protocol::AttendanceInfo::AttendanceID, attendanceID);
  // A newly added record has Day 0, which would put even day 1 out of reach.
  if (info->Day == 0) info->Day = 1;
  return info;
}

}  // namespace game
