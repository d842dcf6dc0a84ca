#pragma once

#include <vector>

#include "engine/Geometry.h"

namespace game {

struct StandingFighter {
  engine::Vec2 Place;  // in the battle
  engine::Vec2 Aside;  // how far beside that place the fighter is shown
  float Size = 1;
  int Side = 1;
};

// Fighters at close range often stop at nearly the same place. This moves their figures apart until all can be seen;
// foes face each other. Figures stay on the ground, and move over some frames, so that nobody jumps.
void MakeRoom(std::vector<StandingFighter>& fighters, const engine::Rect& ground, float seconds);

}  // namespace game
