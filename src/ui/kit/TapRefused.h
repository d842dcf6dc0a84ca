#pragma once

#include "core/Signal.h"

namespace game {

// Emitted by Refuse() and by a closed gate, for code that presses buttons in the player's place.
Signal<>& TapRefused();

}  // namespace game
