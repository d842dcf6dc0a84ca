/*
 * Decides which events are listed, which of them carry a notice, and which ends get a countdown.
 * The time tests measure against the server-based clock.
 */
#include "features/rewards/events/EventRules.h"

#include <algorithm>

#include "core/Records.h"
#include "core/TimeUtility.h"
#include "gamedata/Data.h"
#include "player/AttendanceManager.h"
#include "player/ClientDataManager.h"
#include "protocol/growth/Attendance.h"
#include "ui/start/EventPopupManager.h"

namespace game {
namespace {

bool IsListed(Row<EventData> event) {
  // One reading serves both bounds, and both are inclusive: an event is still listed at exactly
  // its EndTime.
  const DateTime now = TimeUtility::ServerBaseUtcNow();
  if (now < event->StartTime || now > event->EndTime) return false;
  if (!EventPopupManager::Instance()->IsEventEnableCheck(event->ID)) return false;
  // For an attendance, EventIndex holds the attendance's id, and the player must have an entry
  // with that id.
  return event->EventType != EventType::Attendance ||
         FindBy(Player().AttendanceList, &protocol::AttendanceInfo::AttendanceID, event->EventIndex);
}

}  // namespace

List<Row<EventData>> ListedEvents() {
  List<Row<EventData>> listed;
  std::ranges::copy_if(Data().EventDataStorage()->EventDataList(), std::back_inserter(listed), IsListed);
  return listed;
}

bool HasPresent(const EventData& event) {
  return event.EventType == EventType::Attendance && AttendanceManager::Instance()->AnyItemGetAble(event.EventIndex);
}

// 364 days left gives a countdown, 365 gives none. An end already past gives a negative number and
// so counts as soon.
bool EndsSoon(DateTime end) { return (end - TimeUtility::ServerBaseUtcNow()).TotalDays() < 365; }

}  // namespace game
