#pragma once

#include <cstddef>
#include <memory>
#include <type_traits>
#include <utility>

#include "core/Error.h"

namespace game {

// A shared record. The player's list, a party slot and a battle participant hold the same object on purpose,
// so two Refs are equal when they name the same object. Reading through an empty one throws AbsentError.
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  explicit Ref(std::shared_ptr<T> object) : m_object(std::move(object)) {}
  template <class U>
  requires std::is_convertible_v<U*, T*> Ref(const Ref<U>& other) : m_object(other.Shared()) {}

  T* operator->() const { return Checked(); }
  T& operator*() const { return *Checked(); }
  explicit operator bool() const { return m_object != nullptr; }
  bool operator==(const Ref& other) const { return m_object == other.m_object; }
  bool operator==(std::nullptr_t) const { return m_object == nullptr; }

  // The plain pointer, which may be empty: for hot loops that test it once.
  T* Get() const { return m_object.get(); }
  const std::shared_ptr<T>& Shared() const { return m_object; }

 private:
  T* Checked() const {
    if (!m_object) [[unlikely]]
      ThrowAbsent("Ref", TypeName<T>());
    return m_object.get();
  }

  std::shared_ptr<T> m_object;
};

// MakeRef<DeckInfo>(), MakeRef<Item>(info, data), MakeRef(DeckInfo{.Type = type}).
template <class T, class... Args>
Ref<T> MakeRef(Args&&... args) {
  return Ref<T>(std::make_shared<T>(std::forward<Args>(args)...));
}
template <class T>
requires(!std::is_lvalue_reference_v<T>) Ref<T> MakeRef(T&& value) {
  return Ref<T>(std::make_shared<T>(std::move(value)));
}

}  // namespace game

template <class T>
struct std::hash<game::Ref<T>> {
  std::size_t operator()(const game::Ref<T>& ref) const { return std::hash<T*>{}(ref.Get()); }
};
