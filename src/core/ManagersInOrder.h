#pragma once

namespace game {

// Creates managers one after another and destroys them the other way round: with the constructor and destructor of an
// object, or by Create() and Destroy(). A list may stand as one entry of another.
template <class... Managers>
class ManagersInOrder {
 public:
  ManagersInOrder() { Create(); }
  ~ManagersInOrder() { Destroy(); }
  ManagersInOrder(const ManagersInOrder&) = delete;
  ManagersInOrder& operator=(const ManagersInOrder&) = delete;

  static void Create() { (Managers::Create(), ...); }
  static void Destroy() { DestroyLastFirst<Managers...>(); }

 private:
  template <class First, class... Rest>
  static void DestroyLastFirst() {
    if constexpr (sizeof...(Rest) > 0) DestroyLastFirst<Rest...>();
    First::Destroy();
  }
};

}  // namespace game
