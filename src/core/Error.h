#pragma once

#include <stdexcept>
#include <string>
#include <string_view>

namespace game {

// Something that was taken for granted is not there: an empty Ref, Row, Weak or Instance(), an index past the end.
// The engine catches it at the border of each callback, logs it and goes on with the frame.
class AbsentError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// Data from outside (a table, a property list, a downloaded file) that cannot be used. The text says where and why.
class DataError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// The plain name of a type, for messages: "SkillData".
template <class T>
constexpr std::string_view TypeName() {
  std::string_view text = __PRETTY_FUNCTION__;
  const auto start = text.find("T = ") + 4;
  text = text.substr(start, text.find_first_of(";]", start) - start);
  const auto scope = text.substr(0, text.find('<')).rfind("::");
  return scope == std::string_view::npos ? text : text.substr(scope + 2);
}

// Out of line, so that the test in front of each access stays one comparison and one jump.
[[noreturn]] void ThrowAbsent(std::string_view what, std::string_view type);
[[noreturn]] void ThrowOutOfRange(std::size_t index, std::size_t size);

}  // namespace game
