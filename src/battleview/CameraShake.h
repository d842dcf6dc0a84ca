#pragma once

#include "engine/Task.h"

namespace game {

struct CameraShakeTemplate {
  float Duration = 0;  // seconds
  float Strength = 0;  // units, at the beginning
  int Vibrato = 0;     // how often it swings
};

// Everything that is on no canvas trembles, less and less. Ends with the camera at rest.
engine::Task ShakeCamera(CameraShakeTemplate shake);
void StopCameraShake();

}  // namespace game
