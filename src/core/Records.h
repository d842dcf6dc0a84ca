#pragma once

#include <algorithm>
#include <functional>
#include <string_view>
#include <type_traits>
#include <utility>

#include "core/List.h"
#include "core/Ref.h"
#include "core/Text.h"

namespace game {

// What a record is looked up by. An absent text and an empty one are the same here.
template <class Value>
decltype(auto) KeyOf(const Value& value) {
  if constexpr (std::is_same_v<Value, Text> || std::is_same_v<Value, std::string>) {
    return std::string_view(value);
  } else {
    return value;
  }
}

// The first record whose field, or getter, has the value; empty when there is none.
//   FindBy(DeckList, &protocol::DeckInfo::Type, deckType)
template <class T, class Field, class Value>
Ref<T> FindBy(const List<Ref<T>>& records, Field field, const Value& value) {
  const auto found = std::find_if(records.begin(), records.end(), [&](const Ref<T>& record) {
    return KeyOf(std::invoke(field, *record)) == KeyOf(value);
  });
  return found == records.end() ? Ref<T>() : *found;
}

// Like FindBy(), but a missing record is appended, with only that field set.
template <class T, class Value>
Ref<T> FindOrAdd(List<Ref<T>>& records, Value T::*field, const std::type_identity_t<Value>& value) {
  if (auto known = FindBy(records, field, value)) return known;
  auto record = MakeRef<T>();
  (*record).*field = value;
  records.push_back(record);
  return record;
}

template <class T, class Field, class Value>
void RemoveBy(List<Ref<T>>& records, Field field, const Value& value) {
  std::erase_if(records, [&](const Ref<T>& record) { return KeyOf(std::invoke(field, *record)) == KeyOf(value); });
}

// Removes these very objects from the list, not others with the same content.
template <class T>
void RemoveRecords(List<Ref<T>>& records, const List<Ref<T>>& removed) {
  std::erase_if(records, [&](const Ref<T>& record) { return removed.Contains(record); });
}

template <class X>
void Append(List<X>& list, const List<X>& more) {
  list.insert(list.end(), more.begin(), more.end());
}

}  // namespace game
