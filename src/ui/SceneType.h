#pragma once

#include <cstdint>

namespace game {

// content/LogicData/Scene.xml lists the scenes by these numbers.
enum class SceneType : std::int32_t { kInvalid = 0, kLogo = 1, kLogin = 2, kMain = 3 };

// How one scene gives way to the next. Its look is named after it, UISceneTransition_kFadeInOut.xml for example; one
// without a look acts as kBasic.
enum class SceneTransitionAnimationType : std::int32_t {
  kInvalid = 0,
  kBasic = 1,
  kFadeInOut = 2,
  kBlur = 3,
  kGray = 4,
  kOverlay = 5,
  kZoomOverlay = 6,
  kGameTip = 7,
  Count = 8,
};

}  // namespace game
