#include "standin/server/arena/ArenaSeason.h"

#include <algorithm>

namespace game::server {

namespace {

// Seasons are counted from this year on, so that one of several days, weeks or months has a fixed beginning.
constexpr int kFirstYear = 2023;  // it began on a Sunday
constexpr int kShortestMonth = 28;
// In these last days of a month the winners of the global season are shown.
constexpr TimeSpan kGlobalBreak = TimeSpan::FromDays(3);

DateTime EndOfDays(DateTime first, DateTime time, std::int64_t days) {
  return first + TimeSpan::FromDays(((time - first).TotalDays() / days + 1) * days);
}

DateTime EndOfMonths(DateTime first, DateTime time, int months) {
  int passed = (time.Year() - first.Year()) * 12 + time.Month() - first.Month();
  if (time < first.AddMonths(passed)) --passed;
  return first.AddMonths((passed / months + 1) * months);
}

DateTime GlobalSeasonEnd(DateTime time, int resetHour) {
  const DateTime nextSeason = DateTime::From(time.Year(), time.Month(), 1).AddMonths(1);
  return nextSeason - kGlobalBreak + TimeSpan::FromHours(resetHour);
}

}  // namespace

DateTime ArenaSeasonEnd(const ArenaInfoData& arena, DateTime time, int resetHour) {
  if (arena.ArenaType == ArenaType::kGlobal) return GlobalSeasonEnd(time, resetHour);
  const DateTime first = DateTime::From(kFirstYear, 1, 1, resetHour);
  const int period = std::max(arena.SeasonPeriod, 1);
  if (arena.SeasonType == ArenaSeasonType::kDay) return EndOfDays(first, time, period);
  if (arena.SeasonType == ArenaSeasonType::kWeek) {
    return EndOfDays(first + TimeSpan::FromDays(arena.SeasonStartDay), time, period * 7);
  }
  return EndOfMonths(first + TimeSpan::FromDays(std::clamp(arena.SeasonStartDay, 1, kShortestMonth) - 1), time, period);
}

}  // namespace game::server
