#pragma once

#include <cstddef>

#include "core/Error.h"

namespace game {

// A pointer that may be empty. Reading through an empty one throws AbsentError in place of a crash.
template <class T>
class Checked {
 public:
  constexpr Checked() = default;
  constexpr Checked(std::nullptr_t) {}
  constexpr Checked(T* object) : m_object(object) {}

  T* operator->() const { return Test(); }
  T& operator*() const { return *Test(); }
  explicit operator bool() const { return m_object != nullptr; }
  bool operator==(const Checked&) const = default;

  T* Get() const { return m_object; }

 private:
  T* Test() const {
    if (!m_object) [[unlikely]]
      ThrowAbsent("pointer", TypeName<T>());
    return m_object;
  }

  T* m_object = nullptr;
};

// What a table lookup returns. Rows never move and stay valid until the program ends, also after a new login.
template <class T>
using Row = Checked<const T>;

}  // namespace game
