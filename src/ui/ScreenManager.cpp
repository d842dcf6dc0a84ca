/*
 * Derives margins and ratios from the current screen shape at each call, so no stored measure can
 * go stale. The safe area's coordinates count from the screen's centre, which is why half the size
 * enters the margins.
 */
#include "ui/ScreenManager.h"

#include <algorithm>

#include "engine/FrameLoop.h"
#include "engine/look/Blueprint.h"
#include "shell/UserManager.h"
#include "ui/UITouchEffect.h"

namespace game {
namespace {

const engine::ScreenShape& Shape() { return engine::Frames().Screen(); }

// The ratio of height to width from which a screen counts as tall.
constexpr float kTallFrom = 1.78F;

}  // namespace

float ScreenManager::ResoultionX() const { return Shape().Size.X; }
float ScreenManager::ResoultionY() const { return Shape().Size.Y; }

float ScreenManager::SafeAreaXMargin() const {
  const float half = ResoultionX() / 2;
  return std::max(half + Shape().Safe.Min.X, half - Shape().Safe.Max.X);
}

// With a height of 1624 and a safe area from -778 to 768 the margins are 34 and 44, and 44 is
// returned.
float ScreenManager::SafeAreaYMargin() const {
  const float half = ResoultionY() / 2;
  return std::max(half + Shape().Safe.Min.Y, half - Shape().Safe.Max.Y);
}

float ScreenManager::ResoultionMargin() const {
  if (ResoultionY() / ResoultionX() <= kTallFrom) return 0;
  const engine::Vec2 safe = Shape().Safe.Size();
  // Scaled to the base width: a safe area of 750 by 1624 gives (1624 - 1334) / 2 = 145.
  return (safe.Y / safe.X * kBaseWidthScreen - kBaseHeightScreen) / 2;
}

float ScreenManager::OverScreenRate() const {
  return ResoultionY() > kMaxHeightScreen ? ResoultionY() / kMaxHeightScreen : 0;
}

void ScreenManager::CheckScreenTouchEffect() {
  // Also true after the effect was destroyed, as the reference is weak.
  if (!m_touchEffect) {
    m_touchEffect = engine::Blueprint<UITouchEffect>::Load("UITouchEffect").Spawn(engine::Frames().Root());
  }
  m_touchEffect->SetActive(UserManager::Instance()->GetOptionActive(OptionType::TouchEffect));
}

}  // namespace game
