#include "core/DateTime.h"

#include <array>
#include <chrono>
#include <cstdio>
#include <stdexcept>

#include "core/Error.h"
#include "core/Numbers.h"

namespace game {
namespace {

using std::chrono::day;
using std::chrono::days;
using std::chrono::month;
using std::chrono::sys_days;
using std::chrono::year;
using std::chrono::year_month_day;

constexpr std::int64_t kTicksPerDay = 86400 * TimeSpan::kTicksPerSecond;
constexpr sys_days kFirstDay{year{1} / 1 / 1};

year_month_day Calendar(DateTime time) { return kFirstDay + days{time.Ticks / kTicksPerDay}; }

DateTime Within(std::int64_t ticks) {
  if (ticks < 0 || ticks > DateTime::kMaxTicks) throw std::out_of_range("a time outside years 1 to 9999");
  return {ticks};
}

// Splits "12:30:05.25" at any character that is not a digit; at most six numbers.
struct Digits {
  std::array<int, 7> Numbers{};
  std::array<char, 7> Separators{};
  int Count = 0;
};

bool Split(std::string_view text, Digits& out) {
  std::size_t at = 0;
  while (at < text.size()) {
    const std::size_t start = at;
    while (at < text.size() && text[at] >= '0' && text[at] <= '9') ++at;
    if (at == start || at - start > 9 || out.Count == 7) return false;
    out.Numbers[static_cast<std::size_t>(out.Count)] = *ParseInt(text.substr(start, at - start));
    out.Separators[static_cast<std::size_t>(out.Count)] = at < text.size() ? text[at++] : '\0';
    ++out.Count;
  }
  return true;
}

}  // namespace

DateTime DateTime::From(int y, int m, int d, int hour, int minute, int second) {
  const bool inDay = hour >= 0 && hour < 24 && minute >= 0 && minute < 60 && second >= 0 && second < 60;
  if (y < 1 || y > 9999 || m < 1 || m > 12 || d < 1 || d > DaysInMonth(y, m) || !inDay) {
    throw std::out_of_range("no such date or time of day");
  }
  const sys_days date = year{y} / m / d;
  const std::int64_t seconds = hour * 3600LL + minute * 60LL + second;
  return {(date - kFirstDay).count() * kTicksPerDay + seconds * TimeSpan::kTicksPerSecond};
}

DateTime DateTime::FromUnixSeconds(std::int64_t seconds) {
  constexpr std::int64_t kLimit = kMaxTicks / TimeSpan::kTicksPerSecond;
  if (seconds < -kLimit || seconds > kLimit) throw std::out_of_range("a time outside years 1 to 9999");
  return UnixEpoch() + TimeSpan::FromSeconds(seconds);
}

int DateTime::DaysInMonth(int y, int m) {
  const auto last =
      std::chrono::year_month_day_last{year{y}, std::chrono::month_day_last{month{static_cast<unsigned>(m)}}};
  return static_cast<int>(static_cast<unsigned>(last.day()));
}

DateTime DateTime::Parse(std::string_view text) {
  const auto fail = [&] { return DataError("not a date: \"" + std::string(text) + "\""); };
  std::string_view rest = Trim(text);
  if (rest.ends_with('Z')) rest.remove_suffix(1);
  Digits parts;
  if (!Split(rest, parts) || (parts.Count != 3 && parts.Count != 5 && parts.Count != 6 && parts.Count != 7))
    throw fail();
  const auto& n = parts.Numbers;
  const auto& s = parts.Separators;
  const bool iso = s[0] == '-' && s[1] == '-';
  const bool american = s[0] == '/' && s[1] == '/';
  const bool timed = parts.Count > 3;
  if ((!iso && !american) || (timed && ((s[2] != ' ' && s[2] != 'T') || s[3] != ':'))) throw fail();
  if ((parts.Count > 5 && s[4] != ':') || (parts.Count == 7 && s[5] != '.')) throw fail();
  if (s[static_cast<std::size_t>(parts.Count - 1)] != '\0') throw fail();
  try {
    return iso ? From(n[0], n[1], n[2], n[3], n[4], n[5]) : From(n[2], n[0], n[1], n[3], n[4], n[5]);
  } catch (const std::out_of_range&) {
    throw fail();
  }
}

int DateTime::Year() const { return static_cast<int>(Calendar(*this).year()); }
int DateTime::Month() const { return static_cast<int>(static_cast<unsigned>(Calendar(*this).month())); }
int DateTime::Day() const { return static_cast<int>(static_cast<unsigned>(Calendar(*this).day())); }

Weekday DateTime::DayOfWeek() const {
  return static_cast<Weekday>((Ticks / kTicksPerDay + 1) % 7);  // 0001-01-01 was a Monday
}

DateTime DateTime::AddMonths(int months) const {
  const int count = Year() * 12 + Month() - 1 + months;
  const int y = count / 12;
  const int m = count % 12 + 1;
  if (count < 12 || y > 9999) throw std::out_of_range("a time outside years 1 to 9999");
  const int d = Day() < DaysInMonth(y, m) ? Day() : DaysInMonth(y, m);
  return {From(y, m, d).Ticks + Ticks % kTicksPerDay};
}

std::int64_t DateTime::UnixSeconds() const { return (*this - UnixEpoch()).TotalSeconds(); }

std::string DateTime::ToString() const {
  std::array<char, 64> text{};
  std::snprintf(text.data(), text.size(), "%04d-%02d-%02d %02d:%02d:%02d", Year(), Month(), Day(), Hour(), Minute(),
                Second());
  return text.data();
}

DateTime DateTime::operator+(TimeSpan span) const {
  std::int64_t ticks = 0;
  if (__builtin_add_overflow(Ticks, span.Ticks, &ticks)) throw std::out_of_range("a time outside years 1 to 9999");
  return Within(ticks);
}

DateTime DateTime::operator-(TimeSpan span) const {
  std::int64_t ticks = 0;
  if (__builtin_sub_overflow(Ticks, span.Ticks, &ticks)) throw std::out_of_range("a time outside years 1 to 9999");
  return Within(ticks);
}

}  // namespace game
