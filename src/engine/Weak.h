#pragma once

#include <functional>
#include <memory>
#include <type_traits>
#include <utility>

#include "core/Error.h"

namespace engine {

// Base of the objects that a Weak can refer to: nodes and components.
class Watched {
 public:
  Watched() = default;
  Watched(const Watched&) = delete;
  Watched& operator=(const Watched&) = delete;

  // False from the moment Destroy() is called, though the object stays until the frame ends.
  bool IsAlive() const { return !m_gone; }

 protected:
  ~Watched() { Vanish(); }
  void Vanish() {
    m_gone = true;
    if (m_life) *m_life = false;
  }

 private:
  template <class T>
  friend class Weak;
  // Made when it is first asked for, since most objects are never watched.
  const std::shared_ptr<bool>& Life() {
    if (!m_life) m_life = std::make_shared<bool>(!m_gone);
    return m_life;
  }

  std::shared_ptr<bool> m_life;
  bool m_gone = false;
};

// A handle on a node or a component that reads empty as soon as the object is destroyed. Reading through an empty one
// throws AbsentError.
template <class T>
class Weak {
 public:
  Weak() = default;
  Weak(std::nullptr_t) {}
  Weak(T* object) : m_object(object) {
    if (object) m_life = static_cast<Watched*>(object)->Life();
  }
  Weak(T& object) : Weak(&object) {}
  template <class U>
  requires std::is_convertible_v<U*, T*> Weak(const Weak<U>& other) : Weak(other.Get()) {}

  T* Get() const { return m_life && *m_life ? m_object : nullptr; }
  T* operator->() const { return Checked(); }
  T& operator*() const { return *Checked(); }
  explicit operator bool() const { return Get() != nullptr; }
  bool operator==(const Weak& other) const { return Get() == other.Get(); }
  bool operator==(const T* other) const { return Get() == other; }

 private:
  T* Checked() const {
    T* object = Get();
    if (!object) [[unlikely]]
      game::ThrowAbsent("Weak", game::TypeName<T>());
    return object;
  }

  T* m_object = nullptr;
  std::shared_ptr<bool> m_life;
};

// f, or nothing once the owner is gone. Every callback that can come late (request, advert, timer) goes through it:
//   Api().GetDispatchInfo(true, Alive(this, [this] { Fill(); }));
template <class Owner, class F>
auto Alive(Owner* owner, F f) {
  return [weak = Weak<Owner>(owner), f = std::move(f)](auto&&... args) mutable {
    if (weak) std::invoke(f, std::forward<decltype(args)>(args)...);
  };
}

}  // namespace engine
