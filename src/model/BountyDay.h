#pragma once

#include "core/DateTime.h"

namespace game {

// The weekday whose bounties are open. The reset hour is added to the time, so only a reset at midnight renews the
// tickets at the moment when this day changes. Client and server must count alike.
inline Weekday BountyDayAt(DateTime serverTime, int dailyRefreshHour) {
  return (serverTime + TimeSpan::FromHours(dailyRefreshHour)).DayOfWeek();
}

}  // namespace game
