#pragma once

#include <cstddef>
#include <cstdint>
#include <span>
#include <string_view>

namespace game {

// The types of the wire as data: describing hundreds of them in code would take long to compile.
struct Type;

struct Field {
  std::string_view Name;
  const Type* Of = nullptr;  // none for a number that is not used
  bool IsList = false;
};

struct Member {
  std::string_view Name;
  std::int32_t Value = 0;
};

struct Type {
  std::string_view Name;  // as a .proto file says it: "int32"
  std::span<const Field> Fields{};
  std::span<const Member> Members{};  // of an enumeration
  std::int32_t Message = 0;           // its number, if it is a message
  std::string_view Answer{};          // the message that answers a request
  bool IsBuiltIn = false;
};

extern const Type& kLoginAnswer;
extern const std::span<const Type* const> kWireTypes;
extern const std::span<const Type* const> kStoredTypes;  // what the local game server keeps beside them

}  // namespace game
