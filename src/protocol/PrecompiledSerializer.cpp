/*
 * Finds the codec of a type at run time by its numeric key. FindType turns a key into a KeyedType,
 * whose two function pointers lead to Encode and DecodeInto for the concrete type. Serialize and
 * Deserialize look up the key, check the type inside the std::any, and only then call through the
 * pointer. GetKeyImpl goes the other way, through a map built from the same switch.
 */
#include "protocol/PrecompiledSerializer.h"

#include <typeindex>
#include <unordered_map>

#include "protocol/Battle.h"
#include "protocol/Codec.h"
#include "protocol/Core.h"
#include "protocol/Growth.h"
#include "protocol/TypeList.h"
#include "protocol/core/MessageType.h"

namespace protocol {
namespace {

template <class T>
std::string Write(const std::any& value) {
  // The cast gives a null pointer for another type, so RequireType must have passed before this
  // runs.
  return Encode(*std::any_cast<T>(&value));
}

template <class T>
void Read(std::any& value, std::string_view bytes) {
  // An empty value starts as a fresh T; one that is present is kept and read into.
  if (!value.has_value()) value.emplace<T>();
  DecodeInto(*std::any_cast<T>(&value), bytes);
}

struct KeyedType {
  const std::type_info* Type = nullptr;
  std::string (*Write)(const std::any& value) = nullptr;
  void (*Read)(std::any& value, std::string_view bytes) = nullptr;
};

// One constant per type with static lifetime, so FindType can hand out its address.
template <class T>
constexpr KeyedType kKeyedType{&typeid(T), Write<T>, Read<T>};

template <class T>
constexpr bool IsNamed() {
  // Only types with a kMessageType need a name in the enumeration; records, enumerations and map
  // entries pass.
  if constexpr (Message<T>) return IsMember(T::kMessageType);
  return true;
}

// A key that the list gives twice does not compile.
const KeyedType* FindType(int key) {
// Checks each entry while compiling: a key at or above kKeyCount would be missed by the loop in
// KeysByType.
#define PROTOCOL_CASE(number, T)                                                                              \
  case number:                                                                                                \
    static_assert((number) < PrecompiledSerializer::kKeyCount, "raise kKeyCount in PrecompiledSerializer.h"); \
    static_assert(IsNamed<T>(), "name the number of " #T " in core/MessageType.h");                           \
    return &kKeyedType<T>;
  switch (key) {
    PROTOCOL_TYPES(PROTOCOL_CASE, PROTOCOL_CASE, PROTOCOL_CASE)
    default: return nullptr;
  }
#undef PROTOCOL_CASE
}

std::unordered_map<std::type_index, int> KeysByType() {
  std::unordered_map<std::type_index, int> keys;
  for (int key = 0; key < PrecompiledSerializer::kKeyCount; ++key) {
    // Numbers without a type are skipped. If a type stands under several keys, emplace keeps the
    // first, which is the lowest.
    if (const KeyedType* keyed = FindType(key)) keys.emplace(*keyed->Type, key);
  }
  return keys;
}

// The key must already be known to FindType, whose result is used unchecked. An empty std::any
// reports the type void and so is refused as well.
void RequireType(int key, const std::any& value) {
  if (value.type() != *FindType(key)->Type)
    throw WireError("the value is not of the type of key " + std::to_string(key));
}

}  // namespace

int PrecompiledSerializer::GetKeyImpl(const std::type_info& type) {
  // Built on the first call and kept; the language makes this initialization happen once even when
  // threads race.
  static const auto kKeys = KeysByType();
  const auto found = kKeys.find(type);
  return found == kKeys.end() ? -1 : found->second;
}

std::string PrecompiledSerializer::Serialize(int key, const std::any& value) {
  const KeyedType* keyed = FindType(key);
  if (!keyed) return {};
  RequireType(key, value);
  return keyed->Write(value);
}

std::any PrecompiledSerializer::Deserialize(int key, std::string_view bytes, std::any existing) {
  const KeyedType* keyed = FindType(key);
  if (!keyed) return {};
  if (existing.has_value()) RequireType(key, existing);
  keyed->Read(existing, bytes);
  return existing;
}

}  // namespace protocol
