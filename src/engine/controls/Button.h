#pragma once

#include "engine/controls/Control.h"
#include "engine/look/Attributes.h"

namespace engine {

// Tells of each click. Every element with an attribute click="Handler" is one.
//
//   <button sprite="button" size="300 90" click="OnClickBuy 3" hold="OnHoldBuy"><text text="Buy"/></button>
class Button : public Control {
 public:
  void Read(Attributes& in) override;
  void OnTouch(Touch touch, const TouchEvent& event) override;

  Listener<> OnClick;
  // Called when the finger has rested on the button for half a second; no click follows.
  Listener<> OnHold;

 protected:
  void OnClicked() override;

 private:
  Task WaitForHold();

  TaskHandle m_hold;
  bool m_wasHeld = false;
};

}  // namespace engine
