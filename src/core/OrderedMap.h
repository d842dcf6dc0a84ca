#pragma once

#include <algorithm>
#include <cstddef>
#include <initializer_list>
#include <memory>
#include <string>
#include <string_view>
#include <tuple>
#include <type_traits>
#include <unordered_map>
#include <utility>
#include <vector>

#include "core/Error.h"

namespace game {

// A map that is walked in the order in which its keys were first inserted: for (const auto& [key, value] : map). Values
// never move while they stay in the map.
template <class K, class V>
class OrderedMap {
  using Entry = std::pair<const K, V>;
  // Text keys are found by any kind of text, without making a std::string.
  using Key = std::conditional_t<std::is_same_v<K, std::string>, std::string_view, K>;

  template <class E>
  class Walk {
   public:
    using iterator_category = std::forward_iterator_tag;
    using value_type = E;
    using difference_type = std::ptrdiff_t;
    using pointer = E*;
    using reference = E&;

    Walk() = default;
    explicit Walk(const std::unique_ptr<Entry>* at) : m_at(at) {}
    E& operator*() const { return **m_at; }
    E* operator->() const { return m_at->get(); }
    Walk& operator++() {
      ++m_at;
      return *this;
    }
    Walk operator++(int) {
      Walk before = *this;
      ++m_at;
      return before;
    }
    bool operator==(const Walk&) const = default;

   private:
    const std::unique_ptr<Entry>* m_at = nullptr;
  };

 public:
  OrderedMap() = default;
  OrderedMap(std::initializer_list<std::pair<K, V>> entries) {
    for (const auto& [key, value] : entries) Add(key, value);
  }
  OrderedMap(const OrderedMap& other) {
    for (const auto& [key, value] : other) Add(key, value);
  }
  OrderedMap(OrderedMap&&) noexcept = default;
  OrderedMap& operator=(OrderedMap other) noexcept {
    std::swap(m_entries, other.m_entries);
    std::swap(m_index, other.m_index);
    return *this;
  }
  ~OrderedMap() = default;

  // Adds a new key; throws DataError when it is there already. Without a value an empty one is made.
  V& Add(K key, V value) {
    TestNew(key);
    return Append(std::move(key), std::move(value));
  }
  V& Add(K key) {
    TestNew(key);
    return Append(std::move(key));
  }
  // Replaces the value of a known key, which keeps its place.
  V& Set(K key, V value) {
    if (V* known = Find(key)) return *known = std::move(value);
    return Append(std::move(key), std::move(value));
  }
  // The key's value, which is made when it is first asked for.
  V& operator[](const K& key) {
    V* known = Find(key);
    return known ? *known : Append(key);
  }
  // The key's value; throws AbsentError when the key is missing.
  V& At(const Key& key) { return *Test(Find(key), key); }
  const V& At(const Key& key) const { return *Test(Find(key), key); }

  // The key's value, or nullptr when the key is missing.
  V* Find(const Key& key) {
    const auto found = m_index.find(key);
    return found == m_index.end() ? nullptr : &found->second->second;
  }
  const V* Find(const Key& key) const { return const_cast<OrderedMap*>(this)->Find(key); }
  bool Contains(const Key& key) const { return m_index.contains(key); }

  bool Remove(const Key& key) {
    const auto found = m_index.find(key);
    if (found == m_index.end()) return false;
    const Entry* entry = found->second;
    m_index.erase(found);
    std::erase_if(m_entries, [entry](const auto& held) { return held.get() == entry; });
    return true;
  }
  // Sorts the map by its keys, the lowest first. Values stay where they are in memory.
  void SortByKey() {
    std::sort(m_entries.begin(), m_entries.end(), [](const auto& a, const auto& b) { return a->first < b->first; });
  }
  void Clear() {
    m_index.clear();
    m_entries.clear();
  }

  std::size_t Size() const { return m_entries.size(); }
  bool IsEmpty() const { return m_entries.empty(); }
  // The entry at this place in the order of the map.
  const Entry& EntryAt(std::size_t place) const {
    if (place >= m_entries.size()) ThrowOutOfRange(place, m_entries.size());
    return *m_entries[place];
  }

  auto begin() { return Walk<Entry>(m_entries.data()); }
  auto end() { return Walk<Entry>(m_entries.data() + m_entries.size()); }
  auto begin() const { return Walk<const Entry>(m_entries.data()); }
  auto end() const { return Walk<const Entry>(m_entries.data() + m_entries.size()); }

 private:
  template <class... Value>
  V& Append(K key, Value&&... value) {
    m_entries.push_back(std::make_unique<Entry>(std::piecewise_construct, std::forward_as_tuple(std::move(key)),
                                                std::forward_as_tuple(std::forward<Value>(value)...)));
    Entry& entry = *m_entries.back();
    m_index.emplace(entry.first, &entry);
    return entry.second;
  }
  void TestNew(const K& key) const {
    if (Find(key)) throw DataError("a key stands there twice: " + Show(key));
  }
  template <class Value>
  static Value* Test(Value* value, const Key& key) {
    if (!value) throw AbsentError("no entry for " + Show(key));
    return value;
  }
  static std::string Show(const Key& key) {
    if constexpr (std::is_convertible_v<Key, std::string_view>) {
      return std::string(std::string_view(key));
    } else if constexpr (std::is_enum_v<Key>) {
      return std::to_string(static_cast<long long>(key));
    } else if constexpr (std::is_arithmetic_v<Key>) {
      return std::to_string(key);
    } else {
      return std::string(TypeName<Key>());
    }
  }

  std::vector<std::unique_ptr<Entry>> m_entries;
  std::unordered_map<Key, Entry*> m_index;
};

}  // namespace game
