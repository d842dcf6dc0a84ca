#pragma once

#include "shell/SoundManager.h"

namespace game {

// Silent where there is no sound manager, as in most tests.
inline void PlaySound(SoundType type) {
  if (const auto sounds = SoundManager::Instance()) sounds->PlayFX(type);
}

}  // namespace game
