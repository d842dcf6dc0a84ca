#pragma once

#include <concepts>
#include <ostream>
#include <string>
#include <string_view>
#include <utility>

namespace game {

// A text of the wire. An absent text is not sent and an empty one is; everywhere else both read as "".
class Text {
 public:
  Text() = default;
  Text(std::string value) : m_value(std::move(value)), m_present(true) {}
  Text(std::string_view value) : Text(std::string(value)) {}
  Text(const char* value) : Text(std::string(value)) {}

  bool IsPresent() const { return m_present; }
  bool IsEmpty() const { return m_value.empty(); }
  const std::string& Str() const { return m_value; }
  operator const std::string&() const { return m_value; }
  operator std::string_view() const { return m_value; }

  // Two wire texts differ when only one of them is absent; against other texts only the characters count.
  bool operator==(const Text&) const = default;
  bool operator==(std::string_view other) const { return m_value == other; }
  bool operator==(const std::string& other) const { return m_value == other; }
  bool operator==(const char* other) const { return m_value == other; }

 private:
  std::string m_value;
  bool m_present = false;
};

inline std::ostream& operator<<(std::ostream& out, const Text& text) { return out << text.Str(); }

}  // namespace game

template <>
struct std::hash<game::Text> {
  std::size_t operator()(const game::Text& text) const { return std::hash<std::string>{}(text.Str()); }
};
