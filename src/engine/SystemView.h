#pragma once

#include "engine/Component.h"

namespace engine {

// Marks a full-screen node that stands for a view of the operating system. While it lies in front, the back key does
// not reach the game.
class SystemView : public Component {};

}  // namespace engine
