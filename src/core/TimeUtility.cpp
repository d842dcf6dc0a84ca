/*
 * Carries the server's time forward on the device's clock and computes when daily, weekly, monthly
 * and periodic counters start anew. A login stores one server moment with the device moment that
 * belongs to it, and "now" adds what the device's clock has moved since. The reset methods build
 * on each other: weekly ones start from the daily ones, those with several hours sort the results
 * of the single ones, and the periodic weekly one finds a fitting start and hands over to the
 * plain periodic one.
 */
#include "core/TimeUtility.h"

#include <algorithm>
#include <stdexcept>
#include <string>

#include "core/Clock.h"
#include "core/Error.h"
#include "core/Numbers.h"

namespace game {
namespace {

constexpr TimeSpan kDay = TimeSpan::FromDays(1);
constexpr TimeSpan kWeek = TimeSpan::FromDays(7);

// These two belong together: the server's clock showed the first when the device's clock showed
// the second. Setting only one would shift every later "now".
DateTime s_serverBase;
DateTime s_deviceBase;
// Set by a login and cleared when RefreshDailyTime() reports a reset, which makes the report come
// once.
bool s_waitsForReset = false;

DateTime AtHour(DateTime time, int hour) { return DateTime::From(time.Year(), time.Month(), time.Day(), hour); }

DateTime OnMonthDay(DateTime time, int day, int hour) {
  // With -1, a month of 30 days gives 30 - 1 + 1 = 30; with -2 it gives 29.
  const int resolved = day > 0 ? day : DateTime::DaysInMonth(time.Year(), time.Month()) + day + 1;
  return DateTime::From(time.Year(), time.Month(), resolved, hour);
}

TimeSpan DaysTo(Weekday day, DateTime time) {
  // Negative when the wanted day has the smaller number, so the callers still have to move the
  // result by whole weeks.
  return TimeSpan::FromDays(static_cast<int>(day) - static_cast<int>(time.DayOfWeek()));
}

// Moves a weekly reset back to the last one that is not after the time.
DateTime NotAfter(DateTime time, DateTime moment) {
  while (moment > time) moment = moment - kWeek;
  return moment;
}

double Periods(DateTime start, DateTime time, int minutes) { return (time - start).Seconds() / 60 / minutes; }

template <class ResetAt>
List<DateTime> SortedResets(const List<int>& hours, ResetAt resetAt) {
  // The callers take back() or front() of the result, which an empty list does not have.
  if (hours.empty()) throw std::invalid_argument("a reset needs at least one hour");
  List<DateTime> resets;
  for (const int hour : hours) resets.push_back(resetAt(hour));
  // The results are sorted and not the hours, because a later hour can give the earlier moment: at
  // 12:00 with hours 5 and 17, the last resets are today 05:00 and yesterday 17:00.
  std::sort(resets.begin(), resets.end());
  return resets;
}

int DigitsAt(std::string_view text, std::size_t start, std::size_t count) {
  // The length is tested first, so substr() below stays in range. When only digits follow, the
  // search returns npos, which is greater than any end.
  if (text.size() < start + count || text.find_first_not_of("0123456789", start) < start + count) {
    throw DataError("not a time in digits: \"" + std::string(text) + "\"");
  }
  return *ParseInt(text.substr(start, count));
}

}  // namespace

// If the server said 10:00 at 10:05 of the device, then 10:20 on the device gives 10:15. A
// constant error of the device's clock cancels out, but setting that clock after the login shifts
// the result.
DateTime TimeUtility::ServerBaseUtcNow() { return s_serverBase + (Clock::UtcNow() - s_deviceBase); }

void TimeUtility::SetServerBaseTime(DateTime serverTime) {
  SetServerBaseTime(serverTime, Clock::UtcNow());
  s_waitsForReset = true;
}

void TimeUtility::SetServerBaseTime(DateTime serverTime, DateTime deviceTime) {
  s_serverBase = serverTime;
  s_deviceBase = deviceTime;
}

bool TimeUtility::RefreshDailyTime(int dailyRefreshHour) {
  if (!s_waitsForReset) return false;
  // After a login at 03:00 with hour 5, the last reset was yesterday 05:00, so this turns true
  // after today 05:00. A login at exactly 05:00 waits until the next day.
  const bool isPast = CalculateLastHourResetTime(s_serverBase, dailyRefreshHour) + kDay < ServerBaseUtcNow();
  s_waitsForReset = !isPast;
  return isPast;
}

std::int32_t TimeUtility::ConvertToUnixTimestamp(DateTime date) {
  return Truncate((date - DateTime::UnixEpoch()).Seconds());
}

DateTime TimeUtility::TimeDifferenceApplied(DateTime utcTime) { return utcTime + Clock::UtcOffset(); }

DateTime TimeUtility::GetDateTimeByTimeString(std::string_view text) {
  return DateTime::From(DigitsAt(text, 0, 4), DigitsAt(text, 4, 2), DigitsAt(text, 6, 2), DigitsAt(text, 8, 2),
                        DigitsAt(text, 10, 2));
}

TimeSpan TimeUtility::GetTimeSpanByTimeString(std::string_view text) {
  // The parts have no upper limit and simply add up: "014830" is 1 day, 48 hours and 30 minutes,
  // so 3 days and 30 minutes.
  return TimeSpan::FromDays(DigitsAt(text, 0, 2)) + TimeSpan::FromHours(DigitsAt(text, 2, 2)) +
         TimeSpan::FromMinutes(DigitsAt(text, 4, 2));
}

DateTime TimeUtility::CalculateLastHourResetTime(DateTime time, int hour) {
  // "Never" has to stay as it is: there is no day before the earliest date to step back to.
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
  // The weekday is that of the last daily reset, not of the time: on a Monday at 03:00 with hour 5
  // the count starts from Sunday 05:00, and a reset on Mondays gives Monday of the week before.
  const DateTime daily = CalculateLastHourResetTime(time, hour);
  return NotAfter(time, daily + DaysTo(day, daily));
}

DateTime TimeUtility::CalculateNextWeeklyResetTime(DateTime time, Weekday day, int hour) {
  const DateTime daily = CalculateNextHourResetTime(time, hour);
  // Exactly on a weekly reset this gives the one a week later, whereas the hourly method returns
  // the time itself.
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

DateTime TimeUtility::CalculateLastHourResetTime(DateTime time, const List<int>& hours) {
  return SortedResets(hours, [=](int hour) { return CalculateLastHourResetTime(time, hour); }).back();
}

DateTime TimeUtility::CalculateNextHourResetTime(DateTime time, const List<int>& hours) {
  return SortedResets(hours, [=](int hour) { return CalculateNextHourResetTime(time, hour); }).front();
}

DateTime TimeUtility::CalculateLastWeeklyResetTime(DateTime time, Weekday day, const List<int>& hours) {
  return SortedResets(hours, [=](int hour) { return CalculateLastWeeklyResetTime(time, day, hour); }).back();
}

DateTime TimeUtility::CalculateNextWeeklyResetTime(DateTime time, Weekday day, const List<int>& hours) {
  return SortedResets(hours, [=](int hour) { return CalculateNextWeeklyResetTime(time, day, hour); }).front();
}

DateTime TimeUtility::CalculateLastMonthDayResetTime(DateTime time, int day, const List<int>& hours) {
  return SortedResets(hours, [=](int hour) { return CalculateLastMonthDayResetTime(time, day, hour); }).back();
}

DateTime TimeUtility::CalculateNextMonthDayResetTime(DateTime time, int day, const List<int>& hours) {
  return SortedResets(hours, [=](int hour) { return CalculateNextMonthDayResetTime(time, day, hour); }).front();
}

DateTime TimeUtility::CalculateNextPeriodResetTime(DateTime time, DateTime start, int minutes) {
  if (time.IsMin()) return time;
  // Counts from the midnight of the time's day. With a start on January 1 and periods of 7 days,
  // January 10 at 12:00 gives 9 / 7, cut to 1, so January 8; that is before the time, so the
  // result is January 15.
  const std::int64_t whole = Truncate(Periods(start, time.Date(), minutes));
  const DateTime end = start + TimeSpan::FromMinutes(whole * minutes);
  return end < time ? end + TimeSpan::FromMinutes(minutes) : end;
}

DateTime TimeUtility::CalculateNextPeriodWeeklyResetTime(DateTime time, DateTime start, Weekday day, int weeks) {
  if (time.IsMin()) return time;
  // Goes back 0 to 6 days to the wanted weekday, then to its midnight, as the plain method
  // requires. If that lies before the start, the first period begins a week later: a start on
  // Wednesday with Monday wanted gives the Monday after it.
  const TimeSpan back = -DaysTo(day, start);
  DateTime anchor = (start - (back.Ticks < 0 ? back + kWeek : back)).Date();
  if (anchor < start) anchor = anchor + kWeek;
  return CalculateNextPeriodResetTime(time, anchor, weeks * 7 * 24 * 60);
}

int TimeUtility::CalculateRefreshTimes(DateTime start, DateTime time, int minutes) {
  return Truncate(Periods(start, time, minutes));
}

int TimeUtility::CalculateRefreshTimes(DateTime lastCheck, std::int64_t seconds) {
  if (seconds == 0) return 0;
  const std::int64_t periods = (Clock::UtcNow().UnixSeconds() - lastCheck.UnixSeconds()) / seconds;
  return Truncate(static_cast<double>(periods));  // Since "never" there are more seconds than an int holds.
}

}  // namespace game
