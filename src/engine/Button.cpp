/*
 * A press resets the hold timer, updates add time while the button stays pressed, and once half a
 * second is reached OnHold is called a single time. OnClicked() then stays silent, so one press
 * never gives both events.
 */
#include "engine/Button.h"

#include "engine/Blueprint.h"
#include "engine/Guard.h"
#include "engine/Image.h"

namespace engine {
namespace {

const RegisterElement<Image, Button> kButton("button");
const RegisterTrait<Button> kClick("click");
const RegisterTrait<Button> kHold("hold");

constexpr float kHoldSeconds = 0.5f;

}  // namespace

void Button::Read(Attributes& in) {
  Control::Read(in);
  in.Event("click", OnClick).Event("hold", OnHold);
}

void Button::OnTouch(Touch touch, const TouchEvent& event) {
  if (touch == Touch::kPress) {
    m_heldFor = 0;
    m_wasHeld = false;
  }
  Control::OnTouch(touch, event);
}

void Button::OnUpdate(float seconds) {
  // Without an OnHold listener m_wasHeld stays false, so a long press still counts as a click.
  if (!IsPressed() || !OnHold || m_wasHeld) return;
  m_heldFor += seconds;
  if (m_heldFor < kHoldSeconds) return;
  m_wasHeld = true;
  Call(GetNode(), OnHold);
}

void Button::OnClicked() {
  if (!m_wasHeld) Call(GetNode(), OnClick);
}

}  // namespace engine
