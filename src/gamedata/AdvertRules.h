#pragma once

#include "core/TimeUtility.h"
#include "gamedata/tables/ADPolicyData.h"

namespace game {

// Whether an advert that was watched at `last` belongs to a period that is over, so that the count starts anew. The
// client and the server must count alike.
inline bool IsAdvertPeriodOver(const ADPolicyData& policy, DateTime last, DateTime now, int dailyRefreshHour) {
  switch (policy.refreshType) {
    case RfreshType::daily: return last < TimeUtility::CalculateLastHourResetTime(now, dailyRefreshHour);
    case RfreshType::weekly:
      return last < TimeUtility::CalculateLastWeeklyResetTime(now, Weekday::Monday, dailyRefreshHour);
    case RfreshType::monthly: return last < now && (last.Month() != now.Month() || last.Year() != now.Year());
    case RfreshType::once: break;
  }
  return false;
}

}  // namespace game
