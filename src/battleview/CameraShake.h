#pragma once

#include "engine/Task.h"

namespace game {

struct CameraShakeTemplate {
  float Duration = 0;  // seconds
  float Strength = 0;  // units, at the beginning
  int Vibrato = 0;     // how many swings
};

// Shakes everything that lies on no canvas, less and less. The camera is at rest when the task ends.
engine::Task ShakeCamera(CameraShakeTemplate shake);
void StopCameraShake();

}  // namespace game
