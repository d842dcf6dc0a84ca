#pragma once

#include <functional>

#include "gamedata/tables/AttendanceData.h"
#include "gamedata/tables/PackageData.h"
#include "player/AttendanceManager.h"
#include "ui/kit/Kit.h"

namespace game {

// One day of an attendance, in any of its three layouts. It knows the day's state and claims its reward.
class AttendanceDay : public Component {
 public:
  using State = AttendanceManager::AttendanceState;

  // The day AttendanceManager::kBonusDay stands for the bonus.
  void SetInfo(int attendanceID, int day, int packageID);
  void Redraw();

  // Called after a claim, if the popup has set it.
  std::function<void()> Received;

 protected:
  // `reward` is the first row of the day's package.
  virtual void Draw(State state, const PackageData& reward) = 0;
  void OnClickGetReward();
  std::string DayText() const;  // "Day 3", or the word for the bonus

  static bool IsClaimable(State state) { return state == State::GetAble || state == State::Current; }
  static bool IsCharacter(const PackageData& reward);

 private:
  int m_attendanceID = 0;
  int m_day = 0;
  int m_packageID = 0;
};

// Shows a row for each day of the attendance under `parent`.
template <class Day>
void ShowDays(Node& parent, const Blueprint<Day>& look, const AttendanceData& attendance) {
  AttendanceManager::Instance()->GetOrAddAttendanceInfo(attendance.ID);
  ShowRows(parent, look, attendance.PackageIndexDict, [&attendance](Day& row, const auto& entry) {
    const auto& [day, package] = entry;
    row.SetInfo(attendance.ID, day, package);
  });
}

// The sentence that tells at which hour the next day begins.
std::string DailyResetNote();

}  // namespace game
