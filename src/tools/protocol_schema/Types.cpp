/*
 * Builds a description of the protocol's types at compile time, as plain data that other code can
 * walk through. Described<T> holds the Type of a C++ type, and Held<T> says how a field refers to
 * it: directly, as a list, or not at all. The fields come from boost::pfr in the order of their
 * declaration, and their names are cut out of the compiler's text for a template argument. The
 * types point at each other, so whole trees can be followed from any of them.
 */
#include "tools/protocol_schema/Types.h"

#include <algorithm>
#include <array>
#include <boost/pfr/core.hpp>
#include <utility>

#include "protocol/Battle.h"
#include "protocol/Core.h"
#include "protocol/Growth.h"
#include "protocol/TypeList.h"
#include "protocol/core/MessageType.h"
#include "standin/server/Account.h"
#include "standin/server/arena/ArenaEntry.h"
#include "standin/server/guild/Guilds.h"

namespace game {

using namespace protocol;

namespace {

// No such object exists. Only the address of each of its fields is asked for, which the compiler spells with the name
// of the field.
template <class T>
struct Holder {
  T Record;
};
template <class T>
extern const Holder<T> kNowhere;
template <const auto* address>
constexpr std::string_view NameAt() {
  // The tail is cut off first, because it can hold colons of its own. What follows the last colon
  // is then the name, "Level" in this example. This relies on the way GCC spells the argument.
  std::string_view text = __PRETTY_FUNCTION__;  // "... [with const auto* address = (& kNowhere<...>...::Level); ...]"
  text = text.substr(0, text.find(");"));
  return text.substr(text.rfind(':') + 1);
}

template <class T>
struct Described;

// How a field holds its type.
template <class T>
struct Held {
  static constexpr Field Named(std::string_view name) { return {.Name = name, .Of = &Described<T>::kType}; }
};
// A reference leaves no trace in the schema: the field is described as if it held the record
// itself.
template <class T>
struct Held<Ref<T>> : Held<T> {};
template <class T>
struct Held<List<T>> {
  // Only the type of the element is taken over, so a List<Ref<T>> becomes a repeated T.
  static constexpr Field Named(std::string_view name) {
    return {.Name = name, .Of = Held<T>::Named(name).Of, .IsList = true};
  }
};
// A map is described as a repeated record of key and value, which is also how protobuf encodes its
// maps.
template <class V>
struct Held<OrderedMap<std::int32_t, V>> : Held<List<std::pair<std::int32_t, V>>> {};
template <>
struct Held<Unnamed> {
  // Of stays null. The field keeps its place in the array, so those behind it keep their numbers.
  static constexpr Field Named(std::string_view name) { return {.Name = name}; }
};

template <class T>
struct Described {
  static constexpr auto kFields = []<std::size_t... I>(std::index_sequence<I...>) {
    return std::array<Field, sizeof...(I)>{
        Held<boost::pfr::tuple_element_t<I, T>>::Named(NameAt<&boost::pfr::get<I>(kNowhere<T>.Record)>())...};
  }
  (std::make_index_sequence<boost::pfr::tuple_size_v<T>>{});

  static constexpr Type kType = [] {
    Type type{.Name = TypeName<T>(), .Fields = kFields};
    // The condition is decided at compile time, so kNumber and Result are looked up only for types
    // that have them.
    if constexpr (Message<T>) type.Message = kNumber<T>;
    if constexpr (Request<T>) type.Answer = TypeName<typename T::Result>();
    return type;
  }();
};

template <class E>
requires std::is_enum_v<E>
struct Described<E> {
  static constexpr auto kValues = [] {
    std::array<Member, kMembers<E>.size()> values;
    std::ranges::transform(kMembers<E>, values.begin(), [](const auto& member) {
      return Member{member.Name, static_cast<std::int32_t>(member.Value)};
    });
    return values;
  }();
  static constexpr Type kType{.Name = TypeName<E>(), .Members = kValues};
};

#define BUILT_IN(T, name)                                         \
  template <>                                                     \
  struct Described<T> {                                           \
    static constexpr Type kType{.Name = name, .IsBuiltIn = true}; \
  };
BUILT_IN(std::int32_t, "int32")
BUILT_IN(std::int64_t, "int64")
BUILT_IN(bool, "bool")
BUILT_IN(float, "float")
BUILT_IN(Text, "string")
BUILT_IN(Bytes, "bytes")
BUILT_IN(DateTime, "Date")

template <>
struct Described<GuildHuntInfoDictEntry> {
  // Written by hand, because the members of a pair are called first and second. The key becomes
  // number 1 and the value number 2.
  static constexpr std::array kFields{Held<GuildHuntInfoDictEntry::first_type>::Named("key"),
                                      Held<GuildHuntInfoDictEntry::second_type>::Named("value")};
  static constexpr Type kType{.Name = "GuildHuntInfoDictEntry", .Fields = kFields};
};

// The same macro fills all three parameters of PROTOCOL_TYPES, so its types end up in one list,
// and the key is dropped.
#define WIRE_TYPE(key, T) &Described<T>::kType,
constexpr const Type* kAll[] = {PROTOCOL_TYPES(WIRE_TYPE, WIRE_TYPE, WIRE_TYPE)};
constexpr const Type* kStored[] = {&Described<server::Account>::kType, &Described<server::ArenaEntry>::kType,
                                   &Described<server::Guild>::kType};

}  // namespace

// A const at namespace scope is private to its file unless it was declared extern before, which
// Types.h does for these three.
const Type& kLoginAnswer = Described<UserLoginResultMessage>::kType;
const std::span<const Type* const> kWireTypes = kAll;
const std::span<const Type* const> kStoredTypes = kStored;

}  // namespace game
