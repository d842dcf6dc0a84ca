/*
 * Turns a finger's place along the node's width into a value, and the value into the anchors of a
 * bar and a handle. A touch goes through SetValue(), which tells the listener; SetRange() does
 * not. Both rely on SetSilently() to limit the value and show it.
 */
#include "engine/controls/Slider.h"

#include <algorithm>
#include <cmath>

#include "engine/Guard.h"
#include "engine/look/Blueprint.h"

namespace engine {
namespace {

const RegisterElement<Slider> kSlider("slider");
const RegisterElement<Gauge> kGauge("gauge");

}  // namespace

void Slider::Read(Attributes& in) {
  in("min", m_min)("max", m_max)("value", m_value)("whole", m_whole)("enabled", m_enabled);
  in.Link("bar", m_bar).Link("handle", m_handle).Event("change", OnChange);
}

bool Slider::Covers(Vec2 place) const { return m_enabled && GetNode().LocalRect().Contains(place); }

bool Slider::Takes(Touch touch) const { return m_enabled && touch != Touch::kClick && touch != Touch::kDrop; }

void Slider::OnTouch(Touch touch, const TouchEvent& event) {
  if (touch != Touch::kPress && touch != Touch::kDrag) return;
  const Rect room = GetNode().LocalRect();
  // In a room from -200 to 200, a finger at 100 gives 0.75; with a range of 0 to 10 that is 7.5,
  // or 8 if whole.
  const float place = (GetNode().ToWorld().Inverse()(event.Position).X - room.Min.X) / std::max(room.Size().X, 1.0f);
  SetValue(m_min + std::clamp(place, 0.0f, 1.0f) * (m_max - m_min));
}

void Slider::SetValue(float value) {
  const float before = m_value;
  SetSilently(value);
  if (m_value != before) Call(GetNode(), OnChange, m_value);
}

void Slider::SetSilently(float value) {
  // The lower limit is applied last, so it wins if the range is reversed.
  m_value = std::max(m_min, std::min(m_whole ? std::round(value) : value, m_max));
  ShowValue();
}

void Slider::SetRange(float min, float max) {
  m_min = min;
  m_max = max;
  SetSilently(m_value);
}

void Slider::ShowValue() {
  // An empty range counts as share 0, which avoids dividing by zero.
  const float share = m_max > m_min ? (m_value - m_min) / (m_max - m_min) : 0;
  const auto put = [share](const Weak<Node>& part, float from) {
    if (!part) return;
    Placement place = part->Place();
    place.AnchorMin.X = from;
    place.AnchorMax.X = share;
    part->SetPlace(place);
  };
  put(m_bar, 0);
  put(m_handle, share);
}

}  // namespace engine
