#pragma once

#include "engine/Component.h"
#include "engine/Weak.h"
#include "engine/animation/Animator.h"

namespace game {

// The small animation that plays, in front of everything, where the player lifts a finger.
class UITouchEffect : public engine::Component {
 public:
  void Bind(engine::Binder& b) override;
  void OnUpdate(float seconds) override;

 private:
  engine::Weak<engine::Animator> m_effect;
};

}  // namespace game
