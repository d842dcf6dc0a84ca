/*
 * Shakes the camera by pushing it off centre in a direction that jumps with each swing, by a
 * distance that shrinks evenly to zero. The progress lives in the task's locals, and the screen's
 * camera is the one thing shared, so a task stopped midway does not bring the camera back itself.
 */
#include "battleview/CameraShake.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "core/RandomUtility.h"
#include "engine/FrameLoop.h"
#include "engine/Screen.h"

namespace game {

engine::Task ShakeCamera(CameraShakeTemplate shake) {
  // A duration of 0.2 with 20 swings gives 0.01 seconds each. A Vibrato below 1 counts as one
  // swing, which avoids dividing by zero.
  const float swing = shake.Duration / static_cast<float>(std::max(shake.Vibrato, 1));
  float nextSwing = 0;
  float angle = 0;
  for (float elapsed = 0; elapsed < shake.Duration; elapsed += engine::Frames().GameSeconds()) {
    if (elapsed >= nextSwing) {
      // Each swing goes roughly to the opposite side, which makes it a shake.
      angle += std::numbers::pi_v<float> * RandomUtility::GenerateRange(0.7f, 1.3f);
      nextSwing = elapsed + swing;
    }
    // Falls in a straight line: a strength of 6 is 3 at half time.
    const float strength = shake.Strength * (1 - elapsed / shake.Duration);
    engine::Screen::Instance()->SetCamera({std::cos(angle) * strength, std::sin(angle) * strength});
    co_await engine::NextFrame();
  }
  StopCameraShake();
}

void StopCameraShake() { engine::Screen::Instance()->SetCamera({}); }

}  // namespace game
