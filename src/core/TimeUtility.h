#pragma once

#include <cstdint>
#include <string_view>

#include "core/DateTime.h"
#include "core/List.h"

namespace game {

// The game's one notion of "now" and of when counters start anew. The server is the clock: a login tells its time, and
// the device's clock counts on from there. All resets are in UTC; the earliest date stands for "never" and stays it.
class TimeUtility {
 public:
  // The first and the last whole minute of a Unix timestamp of 32 bits: 1970-01-01 and 2038-01-19 03:14.
  static constexpr DateTime unixTimestampMinTime = DateTime::UnixEpoch();
  static constexpr DateTime unixTimestampMaxTime{unixTimestampMinTime.Ticks +
                                                 TimeSpan::FromSeconds(2'147'483'640).Ticks};

  static DateTime ServerBaseUtcNow();
  // Called at each login with the server's time.
  static void SetServerBaseTime(DateTime serverTime);
  // Sets what the server's clock showed at that time of the device. It does not count as a login for
  // RefreshDailyTime().
  static void SetServerBaseTime(DateTime serverTime, DateTime deviceTime);
  // True once after each login, as soon as a daily reset has passed since: the client then has to log in again.
  static bool RefreshDailyTime(int dailyRefreshHour);

  static std::int64_t GetUnixTimestamp(DateTime date) { return date.UnixSeconds(); }
  static DateTime GetTimeFromTimestamp(std::int64_t seconds) { return DateTime::FromUnixSeconds(seconds); }
  // A timestamp of 32 bits: a date beyond its range gives the smallest or the greatest number.
  static std::int32_t ConvertToUnixTimestamp(DateTime date);
  // The time on a clock in the device's present time zone.
  static DateTime TimeDifferenceApplied(DateTime utcTime);

  // Read "yyyyMMddHHmm" and "ddHHmm" and ignore what follows. They throw DataError where a digit is missing; a date
  // that does not exist throws std::out_of_range.
  static DateTime GetDateTimeByTimeString(std::string_view text);
  static TimeSpan GetTimeSpanByTimeString(std::string_view text);

  // The last reset that is not after the time, and the next one that is not before it.
  static DateTime CalculateLastHourResetTime(DateTime time, int hour);
  static DateTime CalculateNextHourResetTime(DateTime time, int hour);
  // The last weekly reset that is not after the time, and the next one.
  static DateTime CalculateLastWeeklyResetTime(DateTime time, Weekday day, int hour);
  static DateTime CalculateNextWeeklyResetTime(DateTime time, Weekday day, int hour);
  // The same for a day of each month. Negative days count from the end of the time's own month: -1 is its last.
  static DateTime CalculateLastMonthDayResetTime(DateTime time, int day, int hour);
  static DateTime CalculateNextMonthDayResetTime(DateTime time, int day, int hour);
  // The same for several resets a day: the latest of the last resets, or the earliest of the next ones. An empty list
  // of hours throws std::invalid_argument.
  static DateTime CalculateLastHourResetTime(DateTime time, const List<int>& hours);
  static DateTime CalculateNextHourResetTime(DateTime time, const List<int>& hours);
  static DateTime CalculateLastWeeklyResetTime(DateTime time, Weekday day, const List<int>& hours);
  static DateTime CalculateNextWeeklyResetTime(DateTime time, Weekday day, const List<int>& hours);
  static DateTime CalculateLastMonthDayResetTime(DateTime time, int day, const List<int>& hours);
  static DateTime CalculateNextMonthDayResetTime(DateTime time, int day, const List<int>& hours);
  // The end of the present one of the periods that follow each other since `start`. `start` must be a midnight, and
  // `minutes` whole days.
  static DateTime CalculateNextPeriodResetTime(DateTime time, DateTime start, int minutes);
  // The same for whole weeks that begin on that weekday.
  static DateTime CalculateNextPeriodWeeklyResetTime(DateTime time, DateTime start, Weekday day, int weeks);
  // How many whole periods lie between the two times.
  static int CalculateRefreshTimes(DateTime start, DateTime time, int minutes);
  // How many whole periods have passed since the last check, by the device's clock; 0 for a period of 0 seconds.
  static int CalculateRefreshTimes(DateTime lastCheck, std::int64_t seconds);
};

}  // namespace game
