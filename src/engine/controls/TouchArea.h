#pragma once

#include <array>
#include <cstddef>

#include "engine/Component.h"
#include "engine/Touch.h"
#include "engine/look/Attributes.h"

namespace engine {

// Tells code of what a finger does on its node: for drag and drop, for buttons that work while they are held.
//
//   <image press="OnPressLevelUp" release="OnReleaseLevelUp"/>
//   area->On(Touch::kDrag, [this](const TouchEvent& event) { ... });
class TouchArea : public Component, public TouchTarget {
 public:
  void Read(Attributes& in) override;
  bool Covers(Vec2 place) const override;
  bool Takes(Touch touch) const override;
  void OnTouch(Touch touch, const TouchEvent& event) override;

  void On(Touch touch, Listener<const TouchEvent&> listener);

 private:
  static constexpr std::size_t kKinds = 7;
  std::array<Listener<const TouchEvent&>, kKinds> m_listeners;
  std::array<Listener<>, kKinds> m_handlers;  // the handlers that a blueprint names
};

}  // namespace engine
