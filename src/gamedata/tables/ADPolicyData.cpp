#include "gamedata/tables/ADPolicyData.h"

#include "core/TimeUtility.h"
#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void ADPolicyData::Read(Columns& in) {
  in.Id(ID);
  in("refreshType", refreshType);
  in("count", count);
  in("interval", interval);
}

bool ADPolicyData::IsOver(DateTime last, DateTime now, int dailyRefreshHour) const {
  switch (refreshType) {
    case RfreshType::daily: return last < TimeUtility::CalculateLastHourResetTime(now, dailyRefreshHour);
    case RfreshType::weekly:
      return last < TimeUtility::CalculateLastWeeklyResetTime(now, Weekday::Monday, dailyRefreshHour);
    case RfreshType::monthly: return last < now && (last.Month() != now.Month() || last.Year() != now.Year());
    case RfreshType::once: break;
  }
  return false;
}

ADD_LOAD_STEPS(ADPolicyDataStorage);

}  // namespace game
