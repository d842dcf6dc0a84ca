#pragma once

#include <cstdint>

#include "core/DateTime.h"

namespace game {

// The game's one notion of "now" and of when counters start anew. The server is the clock: a login tells its time, and
// the device's clock counts on from there. All resets are in UTC; the earliest date stands for "never" and stays it.
class TimeUtility {
 public:
  static DateTime ServerBaseUtcNow();
  // At each login.
  static void SetServerBaseTime(DateTime serverTime);
  // True once after each login, as soon as a daily reset has passed since: the client then has to log in again.
  static bool RefreshDailyTime(int dailyRefreshHour);

  static std::int64_t GetUnixTimestamp(DateTime date) { return date.UnixSeconds(); }
  static DateTime GetTimeFromTimestamp(std::int64_t seconds) { return DateTime::FromUnixSeconds(seconds); }

  // The reset at or before the time, and the one at or after it.
  static DateTime CalculateLastHourResetTime(DateTime time, int hour);
  static DateTime CalculateNextHourResetTime(DateTime time, int hour);
  // The weekly reset at or before the time, and the one after it.
  static DateTime CalculateLastWeeklyResetTime(DateTime time, Weekday day, int hour);
  static DateTime CalculateNextWeeklyResetTime(DateTime time, Weekday day, int hour);
  // Days below 1 count from the end of the month: -1 is its last day.
  static DateTime CalculateLastMonthDayResetTime(DateTime time, int day, int hour);
  static DateTime CalculateNextMonthDayResetTime(DateTime time, int day, int hour);
  // The next end of a period that repeats since `start`.
  static DateTime CalculateNextPeriodResetTime(DateTime time, DateTime start, int minutes);
  // The same for whole weeks that begin on that weekday.
  static DateTime CalculateNextPeriodWeeklyResetTime(DateTime time, DateTime start, Weekday day, int weeks);
  // Whole periods that lie between the two.
  static int CalculateRefreshTimes(DateTime start, DateTime time, int minutes);
};

}  // namespace game
