#pragma once

#include <functional>
#include <utility>
#include <vector>

namespace game {

// For pooled objects that know by themselves whether they are free. The pool does not require it.
class IObjectPool {
 public:
  virtual bool isReusable() const = 0;

 protected:
  ~IObjectPool() = default;
};

// Keeps every object that it has made, and makes a new one only when none of them is free. Nothing is given back: an
// object is free as soon as the reuse test says so. T is a handle that is cheap to copy, such as a Weak.
template <class T>
class ObjectPool {
 public:
  using Reuser = std::function<bool(const T&)>;
  using Creator = std::function<T()>;
  using Action = std::function<void(const T&)>;

  // The reuse test must be false for an object in use. `initialize` runs each time that an object is handed out, and
  // `destroy` runs only in Clear().
  ObjectPool(int initializeCount, Reuser isReusable, Creator create, Action initialize, Action destroy)
      : m_isReusable(std::move(isReusable)),
        m_create(std::move(create)),
        m_initialize(std::move(initialize)),
        m_destroy(std::move(destroy)) {
    CreatePoolObject(initializeCount);
  }

  // Makes objects in advance.
  void CreatePoolObject(int count) {
    for (int i = 0; i < count; ++i) Create();
  }

  // Hands out the oldest free object, or a new one.
  T PopObject() {
    T object = OldestFreeOrNew();
    m_initialize(object);
    return object;
  }

  void Clear() {
    for (const T& object : std::exchange(m_objects, {})) m_destroy(object);
  }

  // All objects in the order in which they were made.
  const std::vector<T>& Objects() const { return m_objects; }

 private:
  T Create() { return m_objects.emplace_back(m_create()); }
  T OldestFreeOrNew() {
    for (const T& object : m_objects) {
      if (m_isReusable(object)) return object;
    }
    return Create();
  }

  std::vector<T> m_objects;
  Reuser m_isReusable;
  Creator m_create;
  Action m_initialize;
  Action m_destroy;
};

}  // namespace game
