#pragma once

#include <algorithm>
#include <array>
#include <cstdint>
#include <string_view>

namespace protocol {

template <class E>
struct EnumMember {
  E Value;
  std::string_view Name;
};

// Makes an enumeration of a list of its members, and keeps that list: only members may travel, and their names are
// shown to players.
#define PROTOCOL_ENUM_VALUE(name, number) name = number,
#define PROTOCOL_ENUM_MEMBER(name, number) {static_cast<Enum>(number), #name},
#define PROTOCOL_ENUM(Name, MEMBERS)                                         \
  enum class Name : std::int32_t { MEMBERS(PROTOCOL_ENUM_VALUE) };           \
  constexpr auto MembersOf(Name) {                                           \
    using Enum = Name;                                                       \
    return std::to_array<EnumMember<Enum>>({MEMBERS(PROTOCOL_ENUM_MEMBER)}); \
  }

template <class E>
inline constexpr auto kMembers = MembersOf(E{});

// "" for a number that is no member. Of two names for one number the first wins.
template <class E>
constexpr std::string_view NameOf(E value) {
  const auto found =
      std::find_if(kMembers<E>.begin(), kMembers<E>.end(), [&](const auto& member) { return member.Value == value; });
  return found == kMembers<E>.end() ? std::string_view() : found->Name;
}

template <class E>
inline constexpr auto kSortedValues = [] {
  std::array<E, kMembers<E>.size()> values{};
  std::transform(kMembers<E>.begin(), kMembers<E>.end(), values.begin(),
                 [](const auto& member) { return member.Value; });
  std::sort(values.begin(), values.end());
  return values;
}();

template <class E>
constexpr bool IsMember(E value) {
  return std::binary_search(kSortedValues<E>.begin(), kSortedValues<E>.end(), value);
}

// What a received number means. An enumeration that accepts a number that it never sends has its own overload.
template <class E>
constexpr E Received(E value) {
  return value;
}

}  // namespace protocol
