#pragma once

#include <vector>

#include "battleview/EffectController.h"
#include "core/Row.h"
#include "engine/Geometry.h"
#include "engine/Weak.h"

namespace game {

// Texts that fly up over the fighters. Blows fall close together, in time and in place: a new text looks for room
// beside those that are still seen, so that each can be read.
class FlyingTexts {
 public:
  explicit FlyingTexts(engine::Vec2 room) : m_room(room) {}

  Checked<EffectController> Show(EffectType type, engine::Vec2 place);

 private:
  bool IsFree(engine::Vec2 place) const;

  engine::Vec2 m_room;  // that one text needs
  std::vector<engine::Weak<EffectController>> m_shown;
};

}  // namespace game
