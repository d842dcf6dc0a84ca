#pragma once

#include <compare>
#include <cstdint>
#include <string>
#include <string_view>

namespace game {

// A span of time in ticks of 100 ns.
struct TimeSpan {
  std::int64_t Ticks = 0;

  static constexpr std::int64_t kTicksPerSecond = 10'000'000;
  static constexpr TimeSpan FromSeconds(std::int64_t seconds) { return {seconds * kTicksPerSecond}; }
  static constexpr TimeSpan FromMinutes(std::int64_t minutes) { return FromSeconds(minutes * 60); }
  static constexpr TimeSpan FromHours(std::int64_t hours) { return FromSeconds(hours * 3600); }
  static constexpr TimeSpan FromDays(std::int64_t days) { return FromSeconds(days * 86400); }

  // In whole units, cut toward zero. The parts of a clock face are TotalMinutes() % 60 and so on.
  constexpr std::int64_t TotalSeconds() const { return Ticks / kTicksPerSecond; }
  constexpr std::int64_t TotalMinutes() const { return TotalSeconds() / 60; }
  constexpr std::int64_t TotalHours() const { return TotalSeconds() / 3600; }
  constexpr std::int64_t TotalDays() const { return TotalSeconds() / 86400; }
  constexpr double Seconds() const { return static_cast<double>(Ticks) / static_cast<double>(kTicksPerSecond); }

  constexpr auto operator<=>(const TimeSpan&) const = default;
  constexpr TimeSpan operator+(TimeSpan other) const { return {Ticks + other.Ticks}; }
  constexpr TimeSpan operator-(TimeSpan other) const { return {Ticks - other.Ticks}; }
  constexpr TimeSpan operator-() const { return {-Ticks}; }
};

enum class Weekday : std::int32_t { Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday };

// A date and time of day in ticks of 100 ns since 0001-01-01, without a zone. The smallest value means "never".
// Results outside years 1 to 9999 throw std::out_of_range.
struct DateTime {
  std::int64_t Ticks = 0;

  static constexpr std::int64_t kMaxTicks = 3'155'378'975'999'999'999;  // 9999-12-31 23:59:59.9999999
  static constexpr DateTime Min() { return {0}; }
  static constexpr DateTime Max() { return {kMaxTicks}; }
  static constexpr DateTime UnixEpoch() { return {621'355'968'000'000'000}; }

  // Throws std::out_of_range for a day or an hour that does not exist.
  static DateTime From(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);
  static DateTime FromUnixSeconds(std::int64_t seconds);
  static int DaysInMonth(int year, int month);
  // Reads the usual forms, whatever the machine's language: "2024-03-05", "2024/03/05 12:30", "3/5/2024 12:30:00 PM",
  // "2024-03-05T12:30:00.5+09:00", "Tue, 05 Mar 2024 12:30:00 GMT". A time zone is ignored. Throws DataError for
  // anything else.
  static DateTime Parse(std::string_view text);

  constexpr bool IsMin() const { return Ticks == 0; }
  int Year() const;
  int Month() const;
  int Day() const;
  constexpr int Hour() const { return static_cast<int>(Ticks / (3600 * TimeSpan::kTicksPerSecond) % 24); }
  constexpr int Minute() const { return static_cast<int>(Ticks / (60 * TimeSpan::kTicksPerSecond) % 60); }
  constexpr int Second() const { return static_cast<int>(Ticks / TimeSpan::kTicksPerSecond % 60); }
  Weekday DayOfWeek() const;
  constexpr DateTime Date() const { return {Ticks - Ticks % (86400 * TimeSpan::kTicksPerSecond)}; }
  // Keeps the time of day; a day that the new month lacks becomes its last one.
  DateTime AddMonths(int months) const;
  std::int64_t UnixSeconds() const;
  // "2024-03-05 12:30:00"
  std::string ToString() const;

  constexpr auto operator<=>(const DateTime&) const = default;
  constexpr TimeSpan operator-(DateTime other) const { return {Ticks - other.Ticks}; }
  DateTime operator+(TimeSpan span) const;
  DateTime operator-(TimeSpan span) const;
};

}  // namespace game
