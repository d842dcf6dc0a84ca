#pragma once

#include <cstdint>

namespace game {

// content/LogicData/Scene.xml lists the scenes by these numbers.
enum class SceneType : std::int32_t { kInvalid = 0, kLogo = 1, kLogin = 2, kMain = 3 };

// What covers the screen during a scene change. Each has its own look, such as UISceneTransition_kFadeInOut.xml.
enum class SceneTransitionAnimationType : std::int32_t { kBasic = 1, kFadeInOut = 2 };

}  // namespace game
