/*
 * Turns touches into two events: OnClick for a tap and OnHold for a finger that rests. Each touch
 * other than a click stops the running timer, and a press starts a new one if there is an OnHold.
 * The timer leaves its result in m_wasHeld, by which OnClicked() drops the click that follows a
 * hold.
 */
#include "engine/controls/Button.h"

#include "engine/Guard.h"
#include "engine/Input.h"
#include "engine/controls/Image.h"
#include "engine/look/Blueprint.h"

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
  Control::OnTouch(touch, event);
  if (touch == Touch::kClick) return;
  m_hold.Stop();
  if (touch != Touch::kPress) return;
  m_wasHeld = false;
  if (OnHold) m_hold = Start(WaitForHold());
}

Task Button::WaitForHold() {
  co_await Seconds(kHoldSeconds, TimeKind::kReal);
  // Covers() compares with the local rectangle, so the finger's place is first brought from the
  // world into the node's space.
  const bool isLeft = !Covers(GetNode().ToWorld().Inverse()(Input::Create().Position()));
  if (isLeft) co_return;
  m_wasHeld = true;
  Call(GetNode(), OnHold);
}

void Button::OnClicked() {
  if (m_wasHeld) return;
  Call(GetNode(), BeforeClick);
  Call(GetNode(), OnClick);
}

}  // namespace engine
