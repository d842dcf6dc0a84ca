#pragma once

#include <vector>

#include "engine/Geometry.h"

namespace game {

struct StandingFighter {
  engine::Vec2 Place;  // the battle's
  engine::Vec2 Aside;  // how far beside it he is seen
  float Size = 1;
  int Side = 1;
};

// Fighters who hit from near like to stop on one another's toes. Moves them apart until all can be seen; foes
// face one another. Nobody leaves the ground, and it takes some frames, so that nobody jumps.
void MakeRoom(std::vector<StandingFighter>& fighters, const engine::Rect& ground, float seconds);

}  // namespace game
