#pragma once

#include <functional>

#include "engine/Node.h"
#include "engine/Task.h"

namespace game {

// How popups and the panels in them come and go: by the states "Open", "Idle" and "Popup_Close" of their animation.
class Appearance {
 public:
  explicit Appearance(const engine::Component& owner) : m_owner(owner) {}

  // Shows it, with its opening from the start if it was about to leave. `entered` follows at the end of the opening.
  void Enter(std::function<void()> entered);
  // Hides it at the end of its closing, and then tells.
  void Leave(std::function<void()> left);
  void ReplayOpening();

  bool IsLeaving() const { return m_leaving.IsRunning(); }
  // Anything but at rest.
  bool IsMoving() const;

 private:
  const engine::Component& m_owner;
  engine::TaskHandle m_entering;
  engine::TaskHandle m_leaving;
};

}  // namespace game
