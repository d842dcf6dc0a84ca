#pragma once

#include "ui/UIType.h"

namespace game {

// Opens a screen as a player meets it: with content, where others would have brought that along.
void OpenSample(UIType type);

}  // namespace game
