/*
 * Fills the places of a text with numbers and strings, working on decimal digits and never on
 * binary fractions. FormatList() walks the text and lets the FormatValue behind each place append
 * itself. A number becomes a Decimal, Round() splits that into the whole and fraction of a Fixed,
 * and Join() adds the sign and the point. A format that nobody understands comes back as an empty
 * optional, then as false, and makes FormatList() return its text unfilled.
 */
#include "core/Format.h"

#include <array>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <optional>

namespace game {
namespace {

// A number as decimal digits: 0.d1d2d3... times ten to the power of Point.
struct Decimal {
  bool Negative = false;
  std::string Digits;
  // 12.5 has the digits "125" and Point 2; 0.05 has "5" and Point -1. Zeros at the end of the
  // digits do not change the value.
  int Point = 0;
};

// Floats are taken to 7 significant digits and doubles to 15 before anything else happens to them, so that what is
// shown does not depend on the binary form: 0.285 rounds to 0.29.
Decimal ToDecimal(double value, int significant) {
  std::array<char, 64> text{};
  // This form has one digit before the point, hence the minus one. The value must be finite:
  // AppendTo() deals with the others first, since they print no exponent.
  std::snprintf(text.data(), text.size(), "%.*e", significant - 1, std::fabs(value));
  Decimal result{.Negative = std::signbit(value), .Digits = {}, .Point = 0};
  const char* at = text.data();
  for (; *at != 'e' && *at != '\0'; ++at) {
    // Skips the decimal point, which the locale may have made a comma.
    if (*at >= '0' && *at <= '9') result.Digits += *at;
  }
  // The exponent counts from behind the first digit, Point from in front of it, so Point is one
  // more: 12.5 prints as 1.250000e+01 and gets Point 2.
  result.Point = std::atoi(at + 1) + 1;
  return result;
}

Decimal ToDecimal(std::int64_t value) {
  // Negated as unsigned, because the smallest 64-bit value has no positive counterpart and would
  // overflow.
  const std::uint64_t size = value < 0 ? 0 - static_cast<std::uint64_t>(value) : static_cast<std::uint64_t>(value);
  Decimal result{.Negative = value < 0, .Digits = std::to_string(size), .Point = 0};
  result.Point = static_cast<int>(result.Digits.size());
  return result;
}

struct Fixed {
  // Round() leaves no zeros in front here, and a lone "0" when there is no whole part.
  std::string Whole;
  std::string Fraction;
  bool Negative = false;
};

// Rounds on the digits alone, with the sign kept apart, so halves go away from zero. 0.285 to 2
// decimals: the digits become "02850000", whole is 1 and wanted is 3, the index of the first digit
// to drop. That is a 5, so the 8 becomes 9 and the result is 0.29.
Fixed Round(Decimal number, int decimals) {
  // A zero in front takes a carry, and zeros behind fill the digits that the number lacks.
  std::string digits = "0";
  if (number.Point < 0) digits.append(static_cast<std::size_t>(-number.Point), '0');
  digits += number.Digits;
  const std::size_t whole = 1 + static_cast<std::size_t>(number.Point > 0 ? number.Point : 0);
  const std::size_t wanted = whole + static_cast<std::size_t>(decimals);
  // Makes sure that the digit at wanted exists, since the next test reads it.
  if (digits.size() < wanted + 1) digits.append(wanted + 1 - digits.size(), '0');
  if (digits[wanted] >= '5') {
    // Nines turn to zero until another digit takes the carry. The zero put in front ends this loop
    // at the latest: 9.99 to 1 decimal goes from "0999" to "1009" and gives 10.0.
    std::size_t at = wanted;
    while (digits[--at] == '9') digits[at] = '0';
    ++digits[at];
  }
  Fixed result{.Whole = digits.substr(0, whole), .Fraction = digits.substr(whole, static_cast<std::size_t>(decimals))};
  const auto first = result.Whole.find_first_not_of('0');
  result.Whole = first == std::string::npos ? "0" : result.Whole.substr(first);
  const bool isZero = result.Whole == "0" && result.Fraction.find_first_not_of('0') == std::string::npos;
  // What rounds to zero loses its sign: -0.004 to 2 decimals is "0.00", not "-0.00".
  result.Negative = number.Negative && !isZero;
  return result;
}

std::string Grouped(const std::string& whole) {
  std::string result;
  for (std::size_t i = 0; i < whole.size(); ++i) {
    // A comma goes in wherever the digits still to come are a multiple of three: in "1234" before
    // the 2.
    if (i > 0 && (whole.size() - i) % 3 == 0) result += ',';
    result += whole[i];
  }
  return result;
}

std::string Join(const Fixed& number, const std::string& whole) {
  return (number.Negative ? "-" : "") + whole + (number.Fraction.empty() ? "" : "." + number.Fraction);
}

// "0.#", "00", "#,##0.00": zeros are always shown, hashes only where there is something to show.
std::optional<std::string> ByPattern(const Decimal& number, std::string_view pattern) {
  if (pattern.find_first_not_of("0#.,") != std::string_view::npos) return std::nullopt;
  const auto point = pattern.find('.');
  const std::string_view before = pattern.substr(0, point);
  const std::string_view after = point == std::string_view::npos ? std::string_view{} : pattern.substr(point + 1);
  if (after.find_first_of(".,") != std::string_view::npos) return std::nullopt;

  // The zeros before the point are the least number of whole digits to show.
  std::size_t leading = 0;
  for (const char c : before) leading += c == '0' ? 1 : 0;
  const auto lastZero = after.rfind('0');
  // Fraction digits up to the pattern's last zero stay even when they are zero: "0.0#" shows 2 as
  // "2.0".
  const std::size_t kept = lastZero == std::string_view::npos ? 0 : lastZero + 1;

  Fixed fixed = Round(number, static_cast<int>(after.size()));
  while (fixed.Fraction.size() > kept && fixed.Fraction.back() == '0') fixed.Fraction.pop_back();
  // A lone zero goes first and comes back only if the pattern has a zero before the point: 0.5 is
  // ".5" by "#.#" and "0.5" by "0.#".
  if (fixed.Whole == "0") fixed.Whole.clear();
  if (fixed.Whole.size() < leading) fixed.Whole.insert(0, leading - fixed.Whole.size(), '0');
  return Join(fixed, before.find(',') == std::string_view::npos ? fixed.Whole : Grouped(fixed.Whole));
}

// Tries a letter with up to two digits of precision, then a pattern. The format must not be empty,
// as its first character is read at once; AppendTo() sees to that.
std::optional<std::string> ByFormat(const Decimal& number, std::string_view format, bool isWhole) {
  const char kind = format.front();
  int precision = -1;
  // Short patterns such as "00" pass this test too. They match no letter below and so still reach
  // ByPattern().
  if (format.size() <= 3 && format.find_first_not_of("0123456789", 1) == std::string_view::npos) {
    if (format.size() > 1) precision = std::atoi(std::string(format.substr(1)).c_str());
    switch (kind) {
      case 'N':
      case 'n': {
        const Fixed fixed = Round(number, precision < 0 ? 2 : precision);
        return Join(fixed, Grouped(fixed.Whole));
      }
      case 'F':
      case 'f': {
        const Fixed fixed = Round(number, precision < 0 ? 2 : precision);
        return Join(fixed, fixed.Whole);
      }
      case 'P':
      case 'p': {
        Decimal hundredfold = number;
        // Moving the point multiplies by a hundred without any new binary error: 0.285 as "P0"
        // becomes 28.5 and then "29 %".
        hundredfold.Point += 2;
        const Fixed fixed = Round(hundredfold, precision < 0 ? 2 : precision);
        return Join(fixed, Grouped(fixed.Whole)) + " %";
      }
      case 'D':
      case 'd': {
        // Only integers take this format; for a float or double it counts as unknown.
        if (!isWhole) return std::nullopt;
        Fixed fixed = Round(number, 0);
        const auto width = static_cast<std::size_t>(precision < 0 ? 0 : precision);
        // The width counts digits without the sign: -5 as "D2" is "-05".
        if (fixed.Whole.size() < width) fixed.Whole.insert(0, width - fixed.Whole.size(), '0');
        return Join(fixed, fixed.Whole);
      }
      default: break;
    }
  }
  return ByPattern(number, format);
}

// Shows only the digits that matter: 12.5 is "1250000" with Point 2, is cut to "125", and so needs
// 3 - 2 = 1 decimal. For 1200 the difference is negative, and Round() puts the zeros back.
std::string Shortest(double value, int significant) {
  Decimal number = ToDecimal(value, significant);
  while (number.Digits.size() > 1 && number.Digits.back() == '0') number.Digits.pop_back();
  const int decimals = static_cast<int>(number.Digits.size()) - number.Point;
  const Fixed fixed = Round(number, decimals > 0 ? decimals : 0);
  return Join(fixed, fixed.Whole);
}

}  // namespace

bool FormatValue::AppendTo(std::string& out, std::string_view format) const {
  if (const auto* text = std::get_if<std::string_view>(&m_value)) {
    out += *text;  // a text has no number format, so what stands behind the colon is ignored
    return true;
  }
  if (const auto* whole = std::get_if<std::int64_t>(&m_value)) {
    const auto shown = format.empty() ? std::to_string(*whole) : ByFormat(ToDecimal(*whole), format, true);
    if (shown) out += *shown;
    return shown.has_value();
  }
  const auto* single = std::get_if<float>(&m_value);
  const double real = single ? static_cast<double>(*single) : std::get<double>(m_value);
  const int significant = single ? 7 : 15;
  if (!std::isfinite(real)) {
    out += std::isnan(real) ? "NaN" : real > 0 ? "Infinity" : "-Infinity";
    return true;
  }
  const auto shown =
      format.empty() ? Shortest(real, significant) : ByFormat(ToDecimal(real, significant), format, false);
  if (shown) out += *shown;
  return shown.has_value();
}

std::string FormatList(std::string_view text, std::initializer_list<FormatValue> values) {
  std::string result;
  result.reserve(text.size() + 16);
  for (std::size_t at = 0; at < text.size(); ++at) {
    const char c = text[at];
    if (c != '{' && c != '}') {
      result += c;
      continue;
    }
    // A doubled brace is one literal brace and is tested before any place, so "{{0}}" gives "{0}".
    if (at + 1 < text.size() && text[at + 1] == c) {
      result += c;
      ++at;
      continue;
    }
    const auto close = text.find('}', at);
    // A single closing brace or a place without an end makes the text malformed.
    if (c == '}' || close == std::string_view::npos) return std::string(text);
    const std::string_view place = text.substr(at + 1, close - at - 1);
    const auto colon = place.find(':');
    const std::string_view number = place.substr(0, colon);
    // Two digits at most, so the conversion below cannot overflow.
    if (number.empty() || number.size() > 2 || number.find_first_not_of("0123456789") != std::string_view::npos) {
      return std::string(text);
    }
    const auto index = static_cast<std::size_t>(std::atoi(std::string(number).c_str()));
    const std::string_view format = colon == std::string_view::npos ? std::string_view{} : place.substr(colon + 1);
    // What was filled in so far is dropped, so a caller gets either the finished text or the one
    // it passed in.
    if (index >= values.size() || !values.begin()[index].AppendTo(result, format)) return std::string(text);
    // The loop's own step then moves past the closing brace.
    at = close;
  }
  return result;
}

}  // namespace game
