/*
 * Checks reset times, the server clock and the reading of dates. The reset functions work on the
 * times passed in, while the server clock is set against the device clock, which the tests hold
 * still and advance by hand. A test that holds the clock releases it at the end, since it is
 * shared by all of them. Setting the server time also counts as a login, which the daily refresh
 * is measured from.
 */
#include "core/TimeUtility.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <ctime>
#include <limits>
#include <stdexcept>
#include <string>
#include <vector>

#include "core/Clock.h"

namespace game {
namespace {

DateTime At(const std::string& text) { return DateTime::Parse(text); }

TEST(TimeUtility, FindsTheResetsAroundATime) {
  using Time = TimeUtility;
  struct Case {
    DateTime Found;
    std::string Expected;
  };
  // A last reset may be the given time itself, and so may the next hourly one, but the next weekly
  // one moves on by a week. Day -1 is the month's last: on 30 March that day is still ahead, so
  // February's counts. Periods run from their start: 3 * 1440 minutes from 1 March gives the 4th,
  // then the 7th. Every second Monday from the 4th gives the 18th.
  const std::vector<Case> cases = {
      {Time::CalculateLastHourResetTime(At("2024-03-10 04:59:00"), 5), "2024-03-09 05:00:00"},
      {Time::CalculateLastHourResetTime(At("2024-03-10 05:00:00"), 5), "2024-03-10 05:00:00"},
      {Time::CalculateNextHourResetTime(At("2024-03-10 05:00:00"), 5), "2024-03-10 05:00:00"},
      {Time::CalculateNextHourResetTime(At("2024-03-10 05:00:01"), 5), "2024-03-11 05:00:00"},
      // A Monday, and the Sunday before it.
      {Time::CalculateLastWeeklyResetTime(At("2024-03-11 05:00:00"), Weekday::Monday, 5), "2024-03-11 05:00:00"},
      {Time::CalculateNextWeeklyResetTime(At("2024-03-11 05:00:00"), Weekday::Monday, 5), "2024-03-18 05:00:00"},
      {Time::CalculateLastWeeklyResetTime(At("2024-03-10 12:00:00"), Weekday::Monday, 5), "2024-03-04 05:00:00"},
      {Time::CalculateNextWeeklyResetTime(At("2024-03-10 12:00:00"), Weekday::Monday, 5), "2024-03-11 05:00:00"},
      {Time::CalculateLastMonthDayResetTime(At("2024-02-29 06:00:00"), -1, 5), "2024-02-29 05:00:00"},
      {Time::CalculateLastMonthDayResetTime(At("2023-03-30 06:00:00"), -1, 5), "2023-02-28 05:00:00"},
      {Time::CalculateNextMonthDayResetTime(At("2024-12-02 00:00:00"), 1, 5), "2025-01-01 05:00:00"},
      {Time::CalculateNextPeriodResetTime(At("2024-03-05 10:00:00"), At("2024-03-01"), 3 * 1440),
       "2024-03-07 00:00:00"},
      // The first Monday after the start is the 4th.
      {Time::CalculateNextPeriodWeeklyResetTime(At("2024-03-12"), At("2024-03-01"), Weekday::Monday, 2),
       "2024-03-18 00:00:00"},
  };
  for (std::size_t i = 0; i < cases.size(); ++i) EXPECT_EQ(cases[i].Found.ToString(), cases[i].Expected) << i;
  // The smallest time is passed through as it is, not moved to an hour.
  EXPECT_TRUE(Time::CalculateNextHourResetTime(DateTime::Min(), 5).IsMin());
  EXPECT_THROW(Time::CalculateLastMonthDayResetTime(At("2024-04-10"), 0, 5), std::out_of_range);
  // Whole periods count: 179 minutes hold two of 60.
  EXPECT_EQ(Time::CalculateRefreshTimes(At("2024-03-01"), At("2024-03-01 02:59:00"), 60), 2);
}

TEST(TimeUtility, TellsOnceALoginThatADayHasPassed) {
  Clock::Hold(At("2020-01-01 00:00:00"));
  TimeUtility::SetServerBaseTime(At("2024-03-10 04:00:00"));
  Clock::Advance(TimeSpan::FromHours(1));
  EXPECT_EQ(TimeUtility::ServerBaseUtcNow().ToString(), "2024-03-10 05:00:00");
  // The server time is exactly 05:00:00, and the day has not passed yet; one second later it has.
  EXPECT_FALSE(TimeUtility::RefreshDailyTime(5));
  Clock::Advance(TimeSpan::FromSeconds(1));
  EXPECT_TRUE(TimeUtility::RefreshDailyTime(5));
  // The call that answered true has also recorded it, so asking again gives false.
  EXPECT_FALSE(TimeUtility::RefreshDailyTime(5));
  Clock::Release();
}

TEST(TimeUtility, FindsTheNearestOfSeveralHours) {
  using Time = TimeUtility;
  const DateTime sunday = At("2024-03-10 12:00");
  // Out of order on purpose. A last weekly or monthly reset falls on the later hour of its day, a
  // next one on the earlier.
  const List<int> hours{17, 5};
  EXPECT_EQ(Time::CalculateLastHourResetTime(sunday, hours), At("2024-03-10 05:00"));
  EXPECT_EQ(Time::CalculateNextHourResetTime(sunday, hours), At("2024-03-10 17:00"));
  EXPECT_EQ(Time::CalculateLastWeeklyResetTime(sunday, Weekday::Monday, hours), At("2024-03-04 17:00"));
  EXPECT_EQ(Time::CalculateNextWeeklyResetTime(sunday, Weekday::Monday, hours), At("2024-03-11 05:00"));
  EXPECT_EQ(Time::CalculateLastMonthDayResetTime(sunday, 1, hours), At("2024-03-01 17:00"));
  EXPECT_EQ(Time::CalculateNextMonthDayResetTime(sunday, 1, hours), At("2024-04-01 05:00"));
  EXPECT_THROW(Time::CalculateLastHourResetTime(sunday, List<int>()), std::invalid_argument);
}

TEST(TimeUtility, ReadsTimesWrittenInDigits) {
  EXPECT_EQ(TimeUtility::GetDateTimeByTimeString("202401150930"), At("2024-01-15 09:30"));
  // Twelve digits are read up to the minute; the seconds and the text after them are dropped.
  EXPECT_EQ(TimeUtility::GetDateTimeByTimeString("20240115093059 UTC"), At("2024-01-15 09:30"));
  // Two digits each for days, hours and minutes: 1 day, 12 hours and 30 minutes.
  EXPECT_EQ(TimeUtility::GetTimeSpanByTimeString("011230"), TimeSpan::FromMinutes((24 + 12) * 60 + 30));
  for (const char* wrong : {"", "01123", "0112-3", "1 day."}) {
    EXPECT_THROW(TimeUtility::GetTimeSpanByTimeString(wrong), DataError) << wrong;
  }
  EXPECT_THROW(TimeUtility::GetDateTimeByTimeString("20240115093"), DataError);
  // The digits are well formed but 30 February does not exist, hence a different exception.
  EXPECT_THROW(TimeUtility::GetDateTimeByTimeString("202402300000"), std::out_of_range);
}

TEST(DateTime, ReadsTheUsualForms) {
  // With the year last, the month comes before the day, so 3/5 is 5 March. 12 AM is midnight.
  const DateTime day = DateTime::From(2024, 3, 5);
  for (const char* text :
       {"2024-03-05", "2024/03/05", "2024.3.5", "03/05/2024", "3-5-2024", " 3/5/24 ", "March 5, 2024", "5 Mar 2024",
        "05-MAR-2024", "Tuesday, 05 March 2024", "2024-03-05Z", "2024-03-05 00:00", "3/5/2024 12:00:00 AM"}) {
    EXPECT_EQ(At(text), day) << text;
  }
  // A zone or offset is accepted but not applied: +09:00 and -0330 leave the hour at 15.
  const DateTime afternoon = DateTime::From(2024, 3, 5, 15, 4, 9);
  for (const char* text : {"2024-03-05 15:04:09", "2024/03/05 15:04:09", "2024-03-05T15:04:09Z",
                           "2024-03-05T15:04:09+09:00", "2024-03-05 15:04:09 -0330", "03/05/2024 3:04:09 PM",
                           "3/5/2024 03:04:09pm", "2024-03-05T15:04:09.000", "Tue, 05 Mar 2024 15:04:09 GMT"}) {
    EXPECT_EQ(At(text), afternoon) << text;
  }
  EXPECT_EQ(At("2024-03-05T15:04:09.25"), afternoon + TimeSpan{TimeSpan::kTicksPerSecond / 4});
  // Digits finer than a tick are cut; rounding them up would go past the greatest time.
  EXPECT_EQ(At("9999-12-31T23:59:59.9999999999"), DateTime::Max());
  EXPECT_EQ(At("12/31/99 12:30 PM"), DateTime::From(1999, 12, 31, 12, 30));
}

TEST(DateTime, RefusesWhatIsNoDate) {
  // Among these are mixed separators, a weekday that does not fit its date (5 March 2024 was a
  // Tuesday), hours that clash with AM or PM, and an offset of 15 hours.
  for (const char* text : {"",
                           "soon",
                           "0",
                           "2024",
                           "2024-03",
                           "2024-03/05",
                           "2024-13-01",
                           "2023-02-29",
                           "13/01/2024",
                           "3/5/124",
                           "12:30",
                           "2024-03-05T",
                           "2024-03-05 12",
                           "2024-03-05 24:00",
                           "2024-03-05 12:60",
                           "2024-03-05 12:30:",
                           "2024-03-05 12:30:05.",
                           "2024-03-05 13:00 PM",
                           "2024-03-05 0:30 AM",
                           "2024-03-05 12:30 +15:00",
                           "2024-03-05 12:30 +",
                           "2024-03-05-10",
                           "Monday, 05 March 2024",
                           "5 Marsh 2024",
                           "2024-03-05 12:30 noon",
                           "99999999999-01-01",
                           "2024-03-05 12:30:00 2"}) {
    EXPECT_THROW(At(text), DataError) << text;
  }
}

TEST(TimeUtility, SettingBothClocksIsNoLogin) {
  Clock::Hold(At("2020-01-01 10:00"));
  TimeUtility::SetServerBaseTime(At("2024-03-10 04:00"));
  // Pairs server 04:00 with device 08:00. The device stands at 10:00, so the server is at 06:00.
  // The login stays at 04:00, before the reset at 5, and the first refresh is true.
  TimeUtility::SetServerBaseTime(At("2024-03-10 04:00"), At("2020-01-01 08:00"));
  EXPECT_EQ(TimeUtility::ServerBaseUtcNow(), At("2024-03-10 06:00"));
  EXPECT_TRUE(TimeUtility::RefreshDailyTime(5)) << "the login before it still counts";
  TimeUtility::SetServerBaseTime(At("2024-03-10 04:00"), At("2020-01-01 08:00"));
  EXPECT_FALSE(TimeUtility::RefreshDailyTime(5));
  Clock::Release();
}

TEST(TimeUtility, CountsPeriodsOfSecondsByTheDevice) {
  Clock::Hold(At("2020-01-01 10:00"));
  TimeUtility::SetServerBaseTime(At("2024-03-10 04:00"));
  // From 09:55:01 to the device's 10:00 are 299 seconds, two whole periods of 100. Measured by the
  // server's clock it would be over a million.
  EXPECT_EQ(TimeUtility::CalculateRefreshTimes(At("2020-01-01 09:55:01"), 100), 2);
  // A period of zero gives 0 instead of a division by zero.
  EXPECT_EQ(TimeUtility::CalculateRefreshTimes(At("2020-01-01 09:55:01"), 0), 0);
  EXPECT_EQ(TimeUtility::CalculateRefreshTimes(DateTime::Min(), 1), std::numeric_limits<int>::max());
  Clock::Release();
}

TEST(TimeUtility, ATimestampOf32BitsStopsAtItsLimits) {
  using Limits = std::numeric_limits<std::int32_t>;
  EXPECT_EQ(TimeUtility::unixTimestampMaxTime, At("2038-01-19 03:14"));
  EXPECT_EQ(TimeUtility::ConvertToUnixTimestamp(TimeUtility::unixTimestampMinTime), 0);
  // The constant ends on the full minute, 03:14:00, and the last second that fits 32 bits is
  // 03:14:07. Times beyond either end stop at the limit and do not wrap.
  EXPECT_EQ(TimeUtility::ConvertToUnixTimestamp(TimeUtility::unixTimestampMaxTime), Limits::max() - 7);
  EXPECT_EQ(TimeUtility::ConvertToUnixTimestamp(At("2040-01-01")), Limits::max());
  EXPECT_EQ(TimeUtility::ConvertToUnixTimestamp(DateTime::Min()), Limits::min());
}

TEST(TimeUtility, MovesATimeIntoTheZoneOfTheDevice) {
  // POSIX counts offsets westward, so this zone is three and a half hours behind UTC, and 02:00
  // falls on the evening before. The C library takes over a changed TZ on tzset, which is why it
  // is called again after the variable is removed.
  setenv("TZ", "WEST3:30", 1);
  tzset();
  EXPECT_EQ(TimeUtility::TimeDifferenceApplied(At("2024-03-10 02:00")), At("2024-03-09 22:30"));
  unsetenv("TZ");
  tzset();
}

}  // namespace
}  // namespace game
