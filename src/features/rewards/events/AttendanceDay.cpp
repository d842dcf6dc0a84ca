/*
 * Keeps the ids of one attendance day, works out its state and reward, and hands both to the Draw
 * of the layout. After a claim the same Redraw runs again, so the state is read afresh from
 * AttendanceManager and not stored here. SetInfo has to come first, since Redraw, the claim and
 * DayText use the ids it stores.
 */
#include "features/rewards/events/AttendanceDay.h"

#include "gamedata/Data.h"
#include "gamedata/tables/GameConstantsData.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "protocol/core/NotSent.h"

namespace game {

void AttendanceDay::SetInfo(int attendanceID, int day, int packageID) {
  m_attendanceID = attendanceID;
  m_day = day;
  m_packageID = packageID;
  Redraw();
}

void AttendanceDay::Redraw() {
  const auto attendances = AttendanceManager::Instance();
  const State state = m_day == AttendanceManager::kBonusDay ? attendances->GetLastAttendanceState(m_attendanceID)
                                                            : attendances->GetAttendanceState(m_attendanceID, m_day);
  // The package needs at least one row, because row 0 is read without a check.
  Draw(state, *Data().PackageDataStorage()->GetPackageDataList(m_packageID)[0]);
}

void AttendanceDay::OnClickGetReward() {
  Accept();
  // The day redraws itself before it tells the popup through Received, which is empty when the
  // popup has set nothing.
  const auto onReward = [this](const RewardResult&) {
    Redraw();
    if (Received) Received();
  };
  Api().SendAttendanceGetRewardMessage(m_attendanceID, m_day, Alive(this, onReward));
}

std::string AttendanceDay::DayText() const {
  if (m_day == AttendanceManager::kBonusDay) return Texts().GetString("mn_event_attendance_bonus");
  return Texts().GetString("ui_main_46", m_day);
}

bool AttendanceDay::IsCharacter(const PackageData& reward) {
  return reward.ReceiveType == static_cast<int>(protocol::PackageReceiveType::Character);
}

std::string DailyResetNote() {
  return Texts().GetString("mn_event_attendance_desc_01", Player().GameConstants().DailyRefreshTime);
}

}  // namespace game
