#pragma once

#include "core/Singleton.h"
#include "engine/Component.h"
#include "engine/Weak.h"

namespace game {

// The measures of the phone's screen in design units. Only code that places nodes itself needs them: looks stretch by
// their anchors and avoid notches with safe="top".
class ScreenManager : public TMonoSingleton<ScreenManager> {
 public:
  static constexpr float kBaseWidthScreen = 750;
  static constexpr float kBaseHeightScreen = 1334;
  static constexpr float kMaxHeightScreen = 1624;

  float ResoultionX() const;
  float ResoultionY() const;
  // The margin that a notch takes. It is the larger one of two opposite edges, so that content stays centred.
  float SafeAreaXMargin() const;
  float SafeAreaYMargin() const;
  // On a tall screen, half of the height by which the safe area exceeds kBaseHeightScreen; 0 on other screens.
  float ResoultionMargin() const;
  // The screen's height divided by kMaxHeightScreen, or 0 when the screen is not higher than that.
  float OverScreenRate() const;

  // Turns UITouchEffect on or off according to the player's option.
  void CheckScreenTouchEffect();

 private:
  engine::Weak<engine::Component> m_touchEffect;
};

}  // namespace game
