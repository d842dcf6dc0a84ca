#pragma once

#include <functional>

#include "engine/Node.h"
#include "engine/Task.h"

namespace game {

// Shows and hides a popup or an inner panel by playing the states "Open", "Idle" and "Popup_Close" of its animation.
class Appearance {
 public:
  explicit Appearance(const engine::Component& owner) : m_owner(owner) {}

  // Shows the owner, and restarts "Open" if it was closing. Calls `entered` when "Open" has ended.
  void Enter(std::function<void()> entered);
  // Plays "Popup_Close", hides the owner and then calls `left`.
  void Leave(std::function<void()> left);
  void ReplayOpening();

  bool IsLeaving() const { return m_leaving.IsRunning(); }
  // True while the animation is in any state but "Idle".
  bool IsMoving() const;

 private:
  const engine::Component& m_owner;
  engine::TaskHandle m_entering;
  engine::TaskHandle m_leaving;
};

}  // namespace game
