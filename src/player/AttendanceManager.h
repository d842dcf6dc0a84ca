#pragma once

#include "core/Ref.h"
#include "core/Singleton.h"

namespace protocol {
struct AttendanceInfo;
}

namespace game {

// The rewards for coming back day after day. The records stand in the player's state.
class AttendanceManager : public TMonoSingleton<AttendanceManager> {
 public:
  enum class AttendanceState { AlreadyGet = 0, GetAble = 1, Current = 2, Disable = 3 };
  static constexpr int kWeekMaxDay = 7;
  static constexpr int kBonusAttendanceID = 12;  // the only one with an additional reward for all days
  static constexpr int kBonusDay = 0;            // the day under which that reward is noted

  AttendanceState GetAttendanceState(int attendanceID, int day) const;
  AttendanceState GetLastAttendanceState(int attendanceID) const;
  bool AnyItemGetAble(int attendanceID) const;
  void GetAttendanceItem(int id, int day);
  // The player's record, which begins at day 1 when there is none yet.
  Ref<protocol::AttendanceInfo> GetOrAddAttendanceInfo(int attendanceID);
};

}  // namespace game
