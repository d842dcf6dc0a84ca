#pragma once

#include "ui/UIManager.h"

namespace game {

// Blocks all touches for as long as it lives. As a local of a task it also lifts the block when the task ends early
// because its node was hidden.
class TouchBlock {
 public:
  TouchBlock() { Ui().TouchDisable(); }
  TouchBlock(const TouchBlock&) = delete;
  TouchBlock& operator=(const TouchBlock&) = delete;
  ~TouchBlock() {
    // When the scene or the game ends, there may be nothing left to unblock.
    if (UIManager::Instance() && Ui().IsTouchDisabled()) Ui().TouchEnable();
  }
};

}  // namespace game
