#pragma once

#include "core/DateTime.h"

namespace game {

// The weekday whose bounties are open. The reset hour is added to the time, so this day does not change at the moment
// when the tickets are renewed. Client and server must count alike.
inline Weekday BountyDayAt(DateTime serverTime, int dailyRefreshHour) {
  return (serverTime + TimeSpan::FromHours(dailyRefreshHour)).DayOfWeek();
}

}  // namespace game
