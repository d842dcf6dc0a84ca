/*
 * Keeps the enabled and the pressed state of a control and shows them on its node, as grey and as
 * a smaller scale. OnTouch() hands a click to OnClicked(); of the other touches, a press sets the
 * pressed state and the rest end it.
 */
#include "engine/controls/Control.h"

#include "engine/controls/Image.h"
#include "engine/look/Attributes.h"

namespace engine {
namespace {
constexpr float kPressedScale = 0.95f;
constexpr float kHighestSinking = 400;
}  // namespace

void Control::Read(Attributes& in) {
  bool enabled = m_enabled;
  in("enabled", enabled);
  SetEnabled(enabled);
}

// With the edge 150 from the node's origin, a finger there reads as 157.9 once the node has
// shrunk; times 0.95 that is 150 again.
bool Control::Covers(Vec2 place) const {
  // A pressed control is drawn smaller. A finger on its edge must not lose it because of that.
  return GetNode().LocalRect().Contains(m_pressed && Sinks() ? place * kPressedScale : place);
}

void Control::SetEnabled(bool enabled) {
  if (m_enabled == enabled) return;
  m_enabled = enabled;
  if (!enabled) SetPressed(false);
  if (const auto image = GetNode().Get<Image>()) image->SetGrey(!enabled);
}

bool Control::Sinks() const { return GetNode().Size().Y < kHighestSinking; }

void Control::SetPressed(bool pressed) {
  if (m_pressed == pressed) return;
  m_pressed = pressed;
  // Multiplying keeps a scale that the node has from elsewhere. The check above keeps the factor
  // from being applied twice in a row.
  if (Sinks()) GetNode().SetScale(GetNode().Scale() * (pressed ? kPressedScale : 1 / kPressedScale));
}

bool Control::Takes(Touch touch) const {
  return m_enabled && (touch == Touch::kPress || touch == Touch::kRelease || touch == Touch::kClick);
}

void Control::OnTouch(Touch touch, const TouchEvent&) {
  if (touch == Touch::kClick) return OnClicked();
  SetPressed(touch == Touch::kPress);
}

}  // namespace engine
