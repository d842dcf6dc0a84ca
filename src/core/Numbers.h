#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace game {

// The rounding of every battle value: half added in single precision, then cut toward zero. So 2.5 gives 3 and -2.5
// gives -2. Results are reported to the server and computed again elsewhere; they must never change.
// Out of range: the nearest 32-bit value, but +infinity gives the smallest one, and not-a-number 0.
std::int32_t ToInt(float value);
// Cuts toward zero. Values out of range give the same answers as ToInt().
std::int32_t Truncate(float value);
std::int32_t Truncate(double value);
// The nearest whole number, exact halves to the even neighbour.
std::int32_t RoundHalfEven(float value);

// Compact amounts for screens: 9,999  12.3K  1234.5K  12.3M. An int goes through a float and may lose its last digits.
std::string ToFormatString(float value);
std::string ToFormatString(std::int32_t value);
std::string ToFormatString(std::int64_t value);
// The number with this many digits after the point, cut and never rounded: 3.149 with 2 digits is "3.14", and with none
// "3.".
std::string FloatString(float value, int digits);

// Reads the whole text as a number, with blanks around it allowed, whatever the machine's locale. Empty for anything
// else.
std::optional<std::int32_t> ParseInt(std::string_view text);
std::optional<std::int64_t> ParseLong(std::string_view text);
// Like ParseInt(). Also takes group commas, a sign at either end and parentheses for a negative number: "(1,000.5)" is
// -1000.5.
std::optional<float> ParseFloat(std::string_view text);

std::string_view Trim(std::string_view text);
// At most `length` letters of a UTF-8 text from the letter at `position` on. It counts letters, not bytes, so it never
// cuts one in two. A position past the end gives an empty text.
std::string_view SafeSubString(std::string_view text, std::size_t position, std::size_t length);

// "1.2.10" is 10210: each one-digit piece gets a zero in front, then all are read as one number. The server's version
// entries are ordered by the same rule, so 1.100.2 stays greater than 2.0.0. Throws DataError.
std::int32_t ParseVersion(std::string_view text);

}  // namespace game
