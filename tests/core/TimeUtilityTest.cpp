#include "core/TimeUtility.h"

#include <gtest/gtest.h>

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
  EXPECT_TRUE(Time::CalculateNextHourResetTime(DateTime::Min(), 5).IsMin());
  EXPECT_THROW(Time::CalculateLastMonthDayResetTime(At("2024-04-10"), 0, 5), std::out_of_range);
  EXPECT_EQ(Time::CalculateRefreshTimes(At("2024-03-01"), At("2024-03-01 02:59:00"), 60), 2);
}

TEST(TimeUtility, TellsOnceALoginThatADayHasPassed) {
  Clock::Hold(At("2020-01-01 00:00:00"));
  TimeUtility::SetServerBaseTime(At("2024-03-10 04:00:00"));
  Clock::Advance(TimeSpan::FromHours(1));
  EXPECT_EQ(TimeUtility::ServerBaseUtcNow().ToString(), "2024-03-10 05:00:00");
  EXPECT_FALSE(TimeUtility::RefreshDailyTime(5));
  Clock::Advance(TimeSpan::FromSeconds(1));
  EXPECT_TRUE(TimeUtility::RefreshDailyTime(5));
  EXPECT_FALSE(TimeUtility::RefreshDailyTime(5));
  Clock::Release();
}

}  // namespace
}  // namespace game
