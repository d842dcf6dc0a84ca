#pragma once

#include "shell/SoundManager.h"

namespace game {

// Plays a sound effect. Does nothing when there is no SoundManager, as in most tests.
inline void PlaySound(SoundType type) {
  if (const auto sounds = SoundManager::Instance()) sounds->PlayFX(type);
}

}  // namespace game
