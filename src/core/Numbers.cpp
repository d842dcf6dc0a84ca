/*
 * Turns floats into integers, amounts into short texts, and texts into numbers. The float
 * roundings all end in TruncateReal(), which settles what values out of range give. The parsers
 * first try the text as it stands and tidy it up only when that fails. Compact amounts go through
 * Format(), which rounds, so half of the last shown digit is taken off beforehand to get a cut.
 */
#include "core/Numbers.h"

#include <charconv>
#include <cmath>
#include <limits>

#include "core/Error.h"
#include "core/Format.h"

namespace game {
namespace {

constexpr std::int32_t kLowest = std::numeric_limits<std::int32_t>::min();
constexpr std::int32_t kHighest = std::numeric_limits<std::int32_t>::max();

template <class Real>
std::int32_t TruncateReal(Real value) {
  // The cast is defined only within the 32-bit range. Not-a-number fails this comparison as well
  // and goes on to the tests below.
  if (std::abs(value) < static_cast<Real>(2147483648.0)) return static_cast<std::int32_t>(value);  // nearly all
  if (std::isnan(value)) return 0;
  return value < 0 || std::isinf(value) ? kLowest : kHighest;
}

// Whether the text is a number from its first character to its last.
template <class Number>
bool ReadAll(std::string_view text, Number& value) {
  const char* const last = text.data() + text.size();
  // Takes a minus but no plus and no blanks, whatever the locale. A number too large for the type
  // is an error, and so is any character left over.
  const auto [end, error] = std::from_chars(text.data(), last, value);
  return error == std::errc() && end == last;
}

template <class Number>
std::optional<Number> ParseWhole(std::string_view text) {
  Number value = 0;
  if (ReadAll(text, value)) return value;  // true for nearly every text
  text = Trim(text);
  // Removes one plus, which ReadAll() would refuse. "+-5" keeps its plus and so fails.
  if (text.starts_with('+') && text.size() > 1 && text[1] != '-') text.remove_prefix(1);
  if (ReadAll(text, value)) return value;
  return std::nullopt;
}

std::string Banded(double value, double half, double unit, const char* format) {
  return Format(format, (value - half) / unit);
}

// How many bytes the first letters of a UTF-8 text take. Every byte of a letter but its first is 10xxxxxx.
std::size_t BytesOfLetters(std::string_view text, std::size_t letters) {
  for (std::size_t byte = 0; byte < text.size(); ++byte) {
    const bool beginsLetter = byte == 0 || (static_cast<unsigned char>(text[byte]) & 0xC0) != 0x80;
    // Stops where the letter after the wanted ones begins, so the count ends on a whole letter. A
    // text with fewer letters gives its full size.
    if (beginsLetter && letters-- == 0) return byte;
  }
  return text.size();
}

}  // namespace

std::int32_t ToInt(float value) { return TruncateReal(value + 0.5F); }
std::int32_t Truncate(float value) { return TruncateReal(value); }
std::int32_t Truncate(double value) { return TruncateReal(value); }

std::int32_t RoundHalfEven(float value) {
  const float floor = std::floor(value);
  const float rest = value - floor;
  // An exact half goes up only from an odd floor: 3.5 gives 4, 2.5 stays 2. For a negative odd
  // floor the remainder is -1, hence the test against zero and not against one: -2.5 has floor -3
  // and gives -2.
  const bool up = rest > 0.5F || (rest == 0.5F && std::fmod(floor, 2.0F) != 0.0F);
  return TruncateReal(up ? floor + 1.0F : floor);
}

std::string ToFormatString(float value) {
  // Cut before formatting, as "N0" would round 9999.9 to "10,000". Negative amounts of any size
  // end here too and are never shortened.
  if (value < 10000.0F) return Format("{0:N0}", Truncate(value));
  // Half of the last shown digit is subtracted in single precision, so that the digit is cut and not rounded.
  if (value < 10000000.0F) return Banded(static_cast<double>(value - 50.0F), 0, 1e3, "{0:0.#}K");
  if (value < 10000000000.0F) return Banded(static_cast<double>(value - 50000.0F), 0, 1e6, "{0:0.#}M");
  return Banded(static_cast<double>(value - 50000000.0F), 0, 1e9, "{0:0.#}T");
}

std::string ToFormatString(std::int32_t value) { return ToFormatString(static_cast<float>(value)); }

std::string ToFormatString(std::int64_t value) {
  if (value <= 9999) return Format("{0:N0}", value);
  // Here the half is subtracted in double precision, unlike for a float.
  const auto real = static_cast<double>(value);
  if (value <= 9'999'999) return Banded(real, 50, 1e3, "{0:0.#}K");
  if (value <= 9'999'999'999) return Banded(real, 50000, 1e6, "{0:0.#}M");
  return Banded(real, 50000000, 1e9, "{0:0.#}T");
}

std::string FloatString(float value, int digits) {
  float whole = 0;
  float rest = std::modf(std::abs(value), &whole);
  // The sign comes from the value itself, because the whole part of -0.5 is 0 and would lose it.
  std::string text = Format(value < 0 ? "-{0:F0}." : "{0:F0}.", static_cast<double>(whole));
  for (int i = 0; i < digits; ++i) {
    // Each round brings the next digit before the point and keeps the rest: 0.25 gives 2, then 5.
    rest = std::modf(rest * 10, &whole);
    text += std::to_string(Truncate(whole));
  }
  return text;
}

std::string_view Trim(std::string_view text) {
  constexpr std::string_view kBlanks = " \t\r\n\f\v";
  const auto first = text.find_first_not_of(kBlanks);
  // A text of blanks only gives an empty view.
  if (first == std::string_view::npos) return {};
  return text.substr(first, text.find_last_not_of(kBlanks) - first + 1);
}

std::string_view SafeSubString(std::string_view text, std::size_t position, std::size_t length) {
  // The front goes first, so that the length is counted from the new beginning.
  text.remove_prefix(BytesOfLetters(text, position));
  return text.substr(0, BytesOfLetters(text, length));
}

std::optional<std::int32_t> ParseInt(std::string_view text) { return ParseWhole<std::int32_t>(text); }
std::optional<std::int64_t> ParseLong(std::string_view text) { return ParseWhole<std::int64_t>(text); }

std::optional<float> ParseFloat(std::string_view text) {
  float value = 0;
  if (ReadAll(text, value)) return value;  // nearly every text; the rest is what hand-written tables may contain

  text = Trim(text);
  bool negative = false;
  // Parentheses, a sign in front and a sign behind exclude each other; only one of them is
  // removed.
  if (text.size() > 2 && text.front() == '(' && text.back() == ')') {
    negative = true;
    text = Trim(text.substr(1, text.size() - 2));
  } else if (text.size() > 1 && (text.front() == '+' || text.front() == '-')) {
    negative = text.front() == '-';
    text = Trim(text.substr(1));
  } else if (text.size() > 1 && (text.back() == '+' || text.back() == '-')) {
    negative = text.back() == '-';
    text = Trim(text.substr(0, text.size() - 1));
  }
  constexpr std::string_view kCurrency = "\u00A4";
  if (text.starts_with(kCurrency)) text = Trim(text.substr(kCurrency.size()));
  if (text.ends_with(kCurrency)) text = Trim(text.substr(0, text.size() - kCurrency.size()));
  std::string digits;
  bool inFraction = false;
  for (const char c : text) {
    inFraction = inFraction || c == '.' || c == 'e' || c == 'E';
    // Commas are dropped only before the point or exponent. A later one stays and makes the
    // reading fail: "1,000.5" is a number, "1.0,5" is not.
    if (c != ',' || inFraction) digits += c;
  }
  // The sign is already removed, so another minus, as in "--5" or "(-5)", makes the text invalid.
  if (digits.empty() || digits.front() == '-' || !ReadAll(digits, value)) return std::nullopt;
  return negative ? -value : value;
}

std::int32_t ParseVersion(std::string_view text) {
  std::string digits;
  std::string_view rest = text;
  for (;;) {
    const auto dot = rest.find('.');
    const std::string_view piece = rest.substr(0, dot);
    // Longer pieces stay as they are: 1.100.2 becomes "0110002", which is 110002, and 2.0.0
    // becomes "020000", which is 20000.
    if (piece.size() == 1) digits += '0';
    digits += piece;
    if (dot == std::string_view::npos) break;
    rest.remove_prefix(dot + 1);
  }
  // An empty text and a number beyond 32 bits also end in the exception.
  if (const auto number = ParseInt(digits)) return *number;
  throw DataError("not a version: \"" + std::string(text) + "\"");
}

}  // namespace game
