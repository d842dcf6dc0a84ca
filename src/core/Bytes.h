#pragma once

#include <string>
#include <utility>

namespace game {

// Raw bytes of the wire. A type of its own because a repeated occurrence appends, where that of a text replaces.
struct Bytes {
  std::string Value;

  Bytes() = default;
  explicit Bytes(std::string value) : Value(std::move(value)) {}
  bool IsEmpty() const { return Value.empty(); }
  bool operator==(const Bytes&) const = default;
};

}  // namespace game
