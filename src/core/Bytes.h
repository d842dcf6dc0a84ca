#pragma once

#include <string>
#include <string_view>
#include <utility>

namespace game {

// Raw bytes of the wire. As with Text, absent and empty differ; a type of its own because a repeated occurrence
// appends, where that of a text replaces.
class Bytes {
 public:
  Bytes() = default;
  explicit Bytes(std::string value) : m_value(std::move(value)), m_present(true) {}

  void Append(std::string_view more) {
    m_value += more;
    m_present = true;
  }
  bool IsPresent() const { return m_present; }
  bool IsEmpty() const { return m_value.empty(); }
  const std::string& Str() const { return m_value; }
  bool operator==(const Bytes&) const = default;

 private:
  std::string m_value;
  bool m_present = false;
};

}  // namespace game
