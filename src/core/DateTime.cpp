/*
 * Does calendar arithmetic on a count of ticks since the start of year 1, and reads dates from
 * text. std::chrono converts between days and calendar dates, and the remainder within a day is
 * the time of day. DateReader consumes its text from the front, each step leaving the rest to the
 * next, and builds its result through DateTime::From, which checks the ranges.
 */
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

constexpr std::array<std::string_view, 12> kMonths{"january",   "february", "march",    "april",
                                                   "may",       "june",     "july",     "august",
                                                   "september", "october",  "november", "december"};
constexpr std::array<std::string_view, 7> kWeekdays{"sunday",   "monday", "tuesday", "wednesday",
                                                    "thursday", "friday", "saturday"};

// Reads a date from the start of a text to its end. Throws a std::logic_error for what is none.
class DateReader {
 public:
  // Keeps a view and no copy, so the text must outlive the reader.
  explicit DateReader(std::string_view text) : m_rest(Trim(text)) {}

  DateTime Read() {
    const int weekday = TakeName(kWeekdays);
    if (weekday >= 0) Take(',');
    const DateTime date = ReadDate();
    // A weekday must agree with the date: "Mon, 5 March 2024" is refused, since that day was a
    // Tuesday.
    if (weekday >= 0 && weekday != static_cast<int>(date.DayOfWeek())) Fail();
    const bool isTimed = Take('T') || StartsWithDigit();
    const TimeSpan time = isTimed ? ReadTime() : TimeSpan();
    const bool hasNamedZone = TakeWord("z") || TakeWord("gmt") || TakeWord("utc");
    // An offset is read only after a time and without a named zone. Otherwise it stays in the rest
    // and fails the next check, as in "2024-03-05+09:00".
    if (isTimed && !hasNamedZone) SkipOffset();
    if (!m_rest.empty()) Fail();
    return date + time;
  }

 private:
  // Digits keeps what the value loses: "24" is a short year, but "0024" is the year 24.
  struct Number {
    int Value = 0;
    std::size_t Digits = 0;
  };

  // "2024-03-05", "3/5/2024", "March 5, 2024" or "5 March 2024"
  DateTime ReadDate() {
    if (const int month = TakeName(kMonths); month >= 0) {
      const int day = TakeNumber().Value;
      Take(',');
      return DateTime::From(TakeYear(), month + 1, day);
    }
    const Number first = TakeNumber();
    // A blank here means that no sign was found. That is enough before a month's name, as in "5
    // March 2024", but not between numbers.
    const char separator = Take('-') ? '-' : Take('/') ? '/' : Take('.') ? '.' : ' ';
    if (const int month = TakeName(kMonths); month >= 0) {
      Take(separator);
      return DateTime::From(TakeYear(), month + 1, first.Value);
    }
    const int second = TakeNumber().Value;
    // A date of numbers needs the same sign twice, so "3/5-2024" fails.
    if (separator == ' ' || !Take(separator)) Fail();
    // Four digits in front mean that the year leads. Otherwise the month comes before the day:
    // "3/5/2024" is March 5, and "13/5/2024" fails for its month 13.
    if (first.Digits == 4) return DateTime::From(first.Value, second, TakeNumber().Value);
    return DateTime::From(TakeYear(), first.Value, second);
  }

  int TakeYear() {
    const Number year = TakeNumber();
    // Two digits below 50 belong to the 2000s: "49" is 2049 and "50" is 1950.
    if (year.Digits == 2) return year.Value + (year.Value < 50 ? 2000 : 1900);
    if (year.Digits != 4) Fail();
    return year.Value;
  }

  // "12:30", "12:30:05.25" or "12:30 PM"
  TimeSpan ReadTime() {
    int hour = TakeNumber().Value;
    if (!Take(':')) Fail();
    const int minute = TakeNumber().Value;
    const int second = Take(':') ? TakeNumber().Value : 0;
    std::int64_t fraction = 0;
    if (Take('.')) {
      if (!StartsWithDigit()) Fail();
      // The unit shrinks tenfold with each digit, so ".25" gives 2,000,000 + 500,000 ticks. After
      // seven digits it is 0, and further ones are read without effect.
      for (std::int64_t unit = TimeSpan::kTicksPerSecond / 10; StartsWithDigit(); unit /= 10) {
        fraction += (m_rest.front() - '0') * unit;
        m_rest.remove_prefix(1);
      }
    }
    const bool isMorning = TakeWord("am");
    if (isMorning || TakeWord("pm")) {
      if (hour < 1 || hour > 12) Fail();
      // The remainder turns 12 into 0 first, so 12 AM is hour 0, 12 PM is hour 12 and 3 PM is hour
      // 15.
      hour = hour % 12 + (isMorning ? 0 : 12);
    }
    // On the first day of the calendar, the ticks of a date are just its time of day, and From
    // checks hour, minute and second on the way.
    return {DateTime::From(1, 1, 1, hour, minute, second).Ticks + fraction};
  }

  // Reads a time zone, "+09:00", "+0900" or "+9", and ignores it: a time counts as it is written.
  void SkipOffset() {
    if (!Take('+') && !Take('-')) return;
    Number offset = TakeNumber();
    // Brings all forms to hours times 100 plus minutes: "+9" becomes 900 and "+09:30" becomes 930,
    // while "+0900" has that form already.
    if (offset.Digits <= 2) offset.Value = offset.Value * 100 + (Take(':') ? TakeNumber().Value : 0);
    if (offset.Value > 1400 || offset.Value % 100 > 59) Fail();
  }

  bool StartsWithDigit() const { return !m_rest.empty() && m_rest.front() >= '0' && m_rest.front() <= '9'; }

  Number TakeNumber() {
    Number number;
    for (; StartsWithDigit(); m_rest.remove_prefix(1)) {
      number.Value = number.Value * 10 + (m_rest.front() - '0');
      // At most four digits keep the value small enough for an int, and a date without separators,
      // such as "20240305", is refused.
      if (++number.Digits > 4) Fail();
    }
    if (number.Digits == 0) Fail();
    SkipBlanks();
    return number;
  }

  bool Take(char sign) {
    if (!m_rest.starts_with(sign)) return false;
    m_rest.remove_prefix(1);
    SkipBlanks();
    return true;
  }

  bool TakeWord(std::string_view word) { return TakeName(std::array{word}) == 0; }

  // Takes the next word if it is one of these names or the first three letters of one, and gives its place in the list.
  // Otherwise -1.
  template <std::size_t N>
  int TakeName(const std::array<std::string_view, N>& names) {
    const std::string word = NextWord();
    for (std::size_t i = 0; i < N; ++i) {
      // Only the full name or exactly three letters count: "sep" and "september" match, "sept"
      // does not.
      if (word != names[i] && word != names[i].substr(0, 3)) continue;
      m_rest.remove_prefix(word.size());
      SkipBlanks();
      return static_cast<int>(i);
    }
    // Nothing has been taken at this point, so the caller can try another reading of the same
    // text.
    return -1;
  }

  // Gives the leading letters in lower case, one for each letter of the text, so TakeName can
  // remove as many characters as the word has. It is empty if the text starts with anything else.
  std::string NextWord() const {
    std::string word;
    for (const char letter : m_rest) {
      const char small = letter >= 'A' && letter <= 'Z' ? static_cast<char>(letter - 'A' + 'a') : letter;
      if (small < 'a' || small > 'z') break;
      word += small;
    }
    return word;
  }

  void SkipBlanks() { m_rest = Trim(m_rest); }
  [[noreturn]] static void Fail() { throw std::invalid_argument("not a date"); }

  std::string_view m_rest;
};

}  // namespace

DateTime DateTime::From(int y, int m, int d, int hour, int minute, int second) {
  const bool inDay = hour >= 0 && hour < 24 && minute >= 0 && minute < 60 && second >= 0 && second < 60;
  // The month is checked before DaysInMonth is called with it. Second 60 is refused.
  if (y < 1 || y > 9999 || m < 1 || m > 12 || d < 1 || d > DaysInMonth(y, m) || !inDay) {
    throw std::out_of_range("no such date or time of day");
  }
  const sys_days date = year{y} / m / d;
  const std::int64_t seconds = hour * 3600LL + minute * 60LL + second;
  return {(date - kFirstDay).count() * kTicksPerDay + seconds * TimeSpan::kTicksPerSecond};
}

DateTime DateTime::FromUnixSeconds(std::int64_t seconds) {
  constexpr std::int64_t kLimit = kMaxTicks / TimeSpan::kTicksPerSecond;
  // Checked before the conversion to ticks, so that the multiplication cannot overflow. The exact
  // range is left to the addition below.
  if (seconds < -kLimit || seconds > kLimit) throw std::out_of_range("a time outside years 1 to 9999");
  return UnixEpoch() + TimeSpan::FromSeconds(seconds);
}

int DateTime::DaysInMonth(int y, int m) {
  const auto last =
      std::chrono::year_month_day_last{year{y}, std::chrono::month_day_last{month{static_cast<unsigned>(m)}}};
  return static_cast<int>(static_cast<unsigned>(last.day()));
}

DateTime DateTime::Parse(std::string_view text) {
  try {
    // The reader's own failures and the range errors of From are both kinds of std::logic_error,
    // so callers get a DataError for either.
    return DateReader(text).Read();
  } catch (const std::logic_error&) {
    throw DataError("not a date: \"" + std::string(text) + "\"");
  }
}

int DateTime::Year() const { return static_cast<int>(Calendar(*this).year()); }
int DateTime::Month() const { return static_cast<int>(static_cast<unsigned>(Calendar(*this).month())); }
int DateTime::Day() const { return static_cast<int>(static_cast<unsigned>(Calendar(*this).day())); }

Weekday DateTime::DayOfWeek() const {
  return static_cast<Weekday>((Ticks / kTicksPerDay + 1) % 7);  // 0001-01-01 was a Monday
}

DateTime DateTime::AddMonths(int months) const {
  // Counts months from year 0, so that one division carries over the years: January 2024 plus 1
  // gives 24289, which is year 2024 and remainder 1, February.
  const int count = Year() * 12 + Month() - 1 + months;
  const int y = count / 12;
  const int m = count % 12 + 1;
  // Count 12 is January of year 1, the earliest month allowed.
  if (count < 12 || y > 9999) throw std::out_of_range("a time outside years 1 to 9999");
  // A day that the new month lacks becomes its last: January 31, 2024 plus one month is February
  // 29.
  const int d = Day() < DaysInMonth(y, m) ? Day() : DaysInMonth(y, m);
  return {From(y, m, d).Ticks + Ticks % kTicksPerDay};
}

std::int64_t DateTime::UnixSeconds() const { return (*this - UnixEpoch()).TotalSeconds(); }

std::string DateTime::ToString() const {
  std::array<char, 64> text{};
  // Fractions of a second are left out, so parsing this text again can give a slightly earlier
  // time.
  std::snprintf(text.data(), text.size(), "%04d-%02d-%02d %02d:%02d:%02d", Year(), Month(), Day(), Hour(), Minute(),
                Second());
  return text.data();
}

DateTime DateTime::operator+(TimeSpan span) const {
  std::int64_t ticks = 0;
  // The sum is checked for overflow first, since a wrapped value could land inside the range that
  // Within accepts.
  if (__builtin_add_overflow(Ticks, span.Ticks, &ticks)) throw std::out_of_range("a time outside years 1 to 9999");
  return Within(ticks);
}

DateTime DateTime::operator-(TimeSpan span) const {
  std::int64_t ticks = 0;
  // Subtracts directly instead of adding the negated span, because the lowest 64-bit value has no
  // positive counterpart.
  if (__builtin_sub_overflow(Ticks, span.Ticks, &ticks)) throw std::out_of_range("a time outside years 1 to 9999");
  return Within(ticks);
}

}  // namespace game
