#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <utility>
#include <vector>

namespace game {

// Keeps one listener of a Signal connected. When the Connection is destroyed, the listener is removed.
class Connection {
 public:
  Connection() = default;
  explicit Connection(std::shared_ptr<void> slot) : m_slot(std::move(slot)) {}
  void Disconnect() { m_slot.reset(); }

 private:
  std::shared_ptr<void> m_slot;
};

// An event. Listeners are called in the order in which they connected; they may connect and disconnect while it fires.
template <class... Args>
class Signal {
  using Listener = std::function<void(Args...)>;

 public:
  [[nodiscard]] Connection Connect(Listener listener) {
    std::erase_if(m_slots, [](const auto& slot) { return slot.expired(); });
    auto slot = std::make_shared<Listener>(std::move(listener));
    m_slots.push_back(slot);
    return Connection(std::move(slot));
  }

  void operator()(Args... args) const {
    const auto slots = m_slots;
    for (const auto& slot : slots) {
      if (const auto listener = slot.lock()) (*listener)(args...);
    }
  }

 private:
  std::vector<std::weak_ptr<Listener>> m_slots;
};

}  // namespace game
