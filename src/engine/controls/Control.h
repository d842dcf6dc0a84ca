#pragma once

#include "engine/Component.h"
#include "engine/Touch.h"

namespace engine {

// What all that can be pressed has in common: a place, an enabled flag and the look of being pressed.
class Control : public Component, public TouchTarget {
 public:
  void Read(Attributes& in) override;
  void OnHide() override { SetPressed(false); }
  bool Covers(Vec2 place) const override;

  // A disabled control is grey, and a touch goes on to what lies around it.
  bool IsEnabled() const { return m_enabled; }
  void SetEnabled(bool enabled);

  bool Takes(Touch touch) const override;
  void OnTouch(Touch touch, const TouchEvent& event) override;

  // A click counts; told before what it does, which may end this screen. For the sound of all controls.
  Listener<> BeforeClick;

 protected:
  virtual void OnClicked() = 0;

 private:
  void SetPressed(bool pressed);
  bool Sinks() const;

  bool m_enabled = true;
  bool m_pressed = false;
  bool m_sinks = true;  // gets a little smaller under the finger, unless it is as high as a popup
};

}  // namespace engine
