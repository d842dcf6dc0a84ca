#pragma once

#include <cstdint>

namespace game {

// The numbers stand in the scene table.
enum class SceneType : std::int32_t { kInvalid = 0, kLogo = 1, kLogin = 2, kMain = 3 };

// How one scene gives way to the next; each has a look of its own, UISceneTransition_kFadeInOut.xml for example.
enum class SceneTransitionAnimationType : std::int32_t { kBasic = 1, kFadeInOut = 2 };

}  // namespace game
