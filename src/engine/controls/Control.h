#pragma once

#include "engine/Component.h"
#include "engine/Touch.h"

namespace engine {

// Base of everything that can be pressed. It has an enabled flag and the look of being pressed.
class Control : public Component, public TouchTarget {
 public:
  void Read(Attributes& in) override;
  void OnHide() override { SetPressed(false); }
  bool Covers(Vec2 place) const override;

  // A disabled control is grey, and does not take touches: they go on to the nodes around it.
  bool IsEnabled() const { return m_enabled; }
  void SetEnabled(bool enabled);

  bool Takes(Touch touch) const override;
  void OnTouch(Touch touch, const TouchEvent& event) override;

  // Called before each click takes effect, since that may end this screen. The game plays the sound of all controls
  // from it.
  Listener<> BeforeClick;

 protected:
  virtual void OnClicked() = 0;

 private:
  void SetPressed(bool pressed);
  bool Sinks() const;  // whether the control gets a little smaller under the finger; one as high as a popup does not

  bool m_enabled = true;
  bool m_pressed = false;
};

}  // namespace engine
