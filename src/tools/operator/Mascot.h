#pragma once

#include <string>

#include "ui/kit/Kit.h"

namespace game {

// The figure that shows what the worker is doing. It lies on the same node as the figure's animation.
class Mascot : public Component {
 public:
  void OnCreate() override;
  void OnUpdate(float seconds) override;

  // Repeats this state from now on. The next cycle follows a verdict at once, so a state of PlayOnce() ends first.
  void Loop(std::string state);
  void PlayOnce(const std::string& state);

 private:
  Weak<Animator> m_animator;
  std::string m_looped = "Idle";
  bool m_isPlayingOnce = false;
};

}  // namespace game
