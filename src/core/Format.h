#pragma once

#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>

namespace game {

// A value that fills a place such as {0} in a text.
class FormatValue {
 public:
  template <std::integral Number>
  FormatValue(Number value) : m_value(static_cast<std::int64_t>(value)) {}
  FormatValue(float value) : m_value(value) {}
  FormatValue(double value) : m_value(value) {}
  template <class T>
  requires std::convertible_to<const T&, std::string_view> FormatValue(const T& value)
      : m_value(std::string_view(value)) {}

  // Appends the value as the format after the colon says. Appends nothing, and answers false, for an unknown format.
  bool AppendTo(std::string& out, std::string_view format) const;

 private:
  std::variant<std::int64_t, float, double, std::string_view> m_value;
};

std::string FormatList(std::string_view text, std::initializer_list<FormatValue> values);

// The one formatter for texts that come from data: "{0}", "{1:N0}" (1,234), "{0:F1}" (12.3), "{0:0.#}", "{0:00.0}",
// "{0:D2}", "{0:P0}"; "{{" is a brace. It never throws and never follows the machine's locale: a malformed text, or
// one that asks for a value that is not there, comes back as it is. Halves round away from zero.
template <class... Values>
std::string Format(std::string_view text, const Values&... values) {
  return FormatList(text, {FormatValue(values)...});
}

}  // namespace game
