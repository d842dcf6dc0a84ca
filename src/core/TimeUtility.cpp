#include "core/TimeUtility.h"

#include "core/Clock.h"
#include "core/Numbers.h"

namespace game {
namespace {

constexpr TimeSpan kDay = TimeSpan::FromDays(1);
constexpr TimeSpan kWeek = TimeSpan::FromDays(7);

DateTime s_serverBase;
DateTime s_deviceBase;
bool s_waitsForReset = false;

DateTime AtHour(DateTime time, int hour) { return DateTime::From(time.Year(), time.Month(), time.Day(), hour); }

DateTime OnMonthDay(DateTime time, int day, int hour) {
  const int resolved = day > 0 ? day : DateTime::DaysInMonth(time.Year(), time.Month()) + day + 1;
  return DateTime::From(time.Year(), time.Month(), resolved, hour);
}

TimeSpan DaysTo(Weekday day, DateTime time) {
  return TimeSpan::FromDays(static_cast<int>(day) - static_cast<int>(time.DayOfWeek()));
}

// The last moment of its kind that is not after the time.
DateTime NotAfter(DateTime time, DateTime moment) {
  while (moment > time) moment = moment - kWeek;
  return moment;
}

double Periods(DateTime start, DateTime time, int minutes) { return (time - start).Seconds() / 60 / minutes; }

}  // namespace

DateTime TimeUtility::ServerBaseUtcNow() { return s_serverBase + (Clock::UtcNow() - s_deviceBase); }

void TimeUtility::SetServerBaseTime(DateTime serverTime) {
  s_serverBase = serverTime;
  s_deviceBase = Clock::UtcNow();
  s_waitsForReset = true;
}

bool TimeUtility::RefreshDailyTime(int dailyRefreshHour) {
  if (!s_waitsForReset) return false;
  const bool isPast = CalculateLastHourResetTime(s_serverBase, dailyRefreshHour) + kDay < ServerBaseUtcNow();
  s_waitsForReset = !isPast;
  return isPast;
}

DateTime TimeUtility::CalculateLastHourResetTime(DateTime time, int hour) {
  if (time.IsMin()) return time;
  const DateTime today = AtHour(time, hour);
  return today > time ? today - kDay : today;
}

DateTime TimeUtility::CalculateNextHourResetTime(DateTime time, int hour) {
  if (time.IsMin()) return time;
  const DateTime today = AtHour(time, hour);
  return today < time ? today + kDay : today;
}

DateTime TimeUtility::CalculateLastWeeklyResetTime(DateTime time, Weekday day, int hour) {
  const DateTime daily = CalculateLastHourResetTime(time, hour);
  return NotAfter(time, daily + DaysTo(day, daily));
}

DateTime TimeUtility::CalculateNextWeeklyResetTime(DateTime time, Weekday day, int hour) {
  const DateTime daily = CalculateNextHourResetTime(time, hour);
  return NotAfter(time, daily + DaysTo(day, daily)) + kWeek;
}

DateTime TimeUtility::CalculateLastMonthDayResetTime(DateTime time, int day, int hour) {
  const DateTime thisMonth = OnMonthDay(time, day, hour);
  return thisMonth > time ? thisMonth.AddMonths(-1) : thisMonth;
}

DateTime TimeUtility::CalculateNextMonthDayResetTime(DateTime time, int day, int hour) {
  const DateTime thisMonth = OnMonthDay(time, day, hour);
  return thisMonth < time ? thisMonth.AddMonths(1) : thisMonth;
}

DateTime TimeUtility::CalculateNextPeriodResetTime(DateTime time, DateTime start, int minutes) {
  if (time.IsMin()) return time;
  const std::int64_t whole = Truncate(Periods(start, time.Date(), minutes));
  const DateTime end = start + TimeSpan::FromMinutes(whole * minutes);
  return end < time ? end + TimeSpan::FromMinutes(minutes) : end;
}

DateTime TimeUtility::CalculateNextPeriodWeeklyResetTime(DateTime time, DateTime start, Weekday day, int weeks) {
  if (time.IsMin()) return time;
  const TimeSpan back = -DaysTo(day, start);
  DateTime anchor = (start - (back.Ticks < 0 ? back + kWeek : back)).Date();
  if (anchor < start) anchor = anchor + kWeek;
  return CalculateNextPeriodResetTime(time, anchor, weeks * 7 * 24 * 60);
}

int TimeUtility::CalculateRefreshTimes(DateTime start, DateTime time, int minutes) {
  return Truncate(Periods(start, time, minutes));
}

}  // namespace game
