#pragma once

#include "core/Singleton.h"
#include "engine/Component.h"
#include "engine/Weak.h"

namespace game {

// The phone's screen in design units. Looks stretch by their anchors and keep clear of notches with safe="top"; these
// measures are for what code places itself.
class ScreenManager : public TMonoSingleton<ScreenManager> {
 public:
  static constexpr float kBaseWidthScreen = 750;
  static constexpr float kBaseHeightScreen = 1334;
  static constexpr float kMaxHeightScreen = 1624;

  float ResoultionX() const;
  float ResoultionY() const;
  // The larger of both sides, so that what goes by it stays in the middle.
  float SafeAreaXMargin() const;
  float SafeAreaYMargin() const;
  // Half of what the free part of a high screen is higher than the design; 0 on others.
  float ResoultionMargin() const;
  // How much larger than the highest layout the screen is; 0 when it is not.
  float OverScreenRate() const;

  // Shows or stops the touch effect, as the option says.
  void CheckScreenTouchEffect();

 private:
  engine::Weak<engine::Component> m_touchEffect;
};

}  // namespace game
