#pragma once

namespace game {

// Answers what the lower floors ask of the higher ones.
void WireFloors();

}  // namespace game
