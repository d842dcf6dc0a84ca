#pragma once

#include "engine/Input.h"
#include "ui/UIManager.h"

namespace game {

// Blocks all touches for as long as it lives; of several, the last to end lifts the block. As a local of a task it also
// does so when the task ends early because its node was hidden.
class TouchBlock {
 public:
  TouchBlock() {
    Ui().TouchDisable();
    ++s_count;
  }
  TouchBlock(const TouchBlock&) = delete;
  TouchBlock& operator=(const TouchBlock&) = delete;
  ~TouchBlock() {
    // When the scene or the game ends, there may be nothing left to unblock.
    if (--s_count == 0 && UIManager::Instance() && Ui().IsTouchDisabled()) Ui().TouchEnable();
  }

 private:
  inline static int s_count = 0;
};

// For a screen that opens with news: whoever still taps on what was there before has not seen it yet, wherever his taps
// lie.
inline engine::Task IgnoreHaste() {
  const TouchBlock block;
  co_await engine::Input::Create().Rest(1);  // a thumb that taps each hero's skill is slower than a row of taps
}

}  // namespace game
