#pragma once

#include "engine/Component.h"
#include "engine/Touch.h"
#include "engine/look/Attributes.h"

namespace engine {

// A value between two others. The bar is as long as the value's share of the slider, the handle stands at its end.
//
//   <slider size="400 30" min="0" max="1" value="0.8" change="OnVolume" bar="m_bar" handle="m_handle"> ... </slider>
//   <gauge size="400 20" bar="m_hpBar"> ... </gauge>     the same, but no finger moves it
class Slider : public Component, public TouchTarget {
 public:
  void Read(Attributes& in) override;
  void OnCreate() override { ShowValue(); }
  bool Covers(Vec2 place) const override;
  bool Takes(Touch touch) const override;
  void OnTouch(Touch touch, const TouchEvent& event) override;

  float Value() const { return m_value; }
  // Keeps the value in range, and tells the listener when it changes.
  void SetValue(float value);
  void SetSilently(float value);
  void SetRange(float min, float max);
  float Max() const { return m_max; }
  void SetEnabled(bool enabled) { m_enabled = enabled; }

  Listener<float> OnChange;

 private:
  void ShowValue();

  float m_min = 0;
  float m_max = 1;
  float m_value = 0;
  bool m_whole = false;  // takes only whole numbers
  bool m_enabled = true;
  Weak<Node> m_bar;
  Weak<Node> m_handle;
};

class Gauge : public Slider {
 public:
  Gauge() { SetEnabled(false); }
};

}  // namespace engine
