#pragma once

#include <vector>

#include "battleview/EffectController.h"
#include "engine/Geometry.h"
#include "engine/Weak.h"

namespace game {

// Where a text of this size covers least of what is `taken`, as near to `wanted` as can be. It stays on the screen,
// which reaches `side` to the left and to the right.
engine::Vec2 FreestPlace(engine::Vec2 wanted, engine::Vec2 size, const std::vector<engine::Rect>& taken, float side);

// Texts that fly up over the fighters. Blows fall close together, in time and in place: a new text looks for room
// beside those that are still seen and beside the life bars, so that each can be read.
class FlyingTexts {
 public:
  // Puts a text that already says what it has to say. Its holder stands in the middle of where it will rest.
  void Place(EffectController& text, engine::Vec2 wanted, std::vector<engine::Rect> bars);

 private:
  struct Flying {
    engine::Weak<EffectController> Text;
    engine::Rect Room;
  };
  std::vector<Flying> m_shown;
};

}  // namespace game
