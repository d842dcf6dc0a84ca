#include "engine/TapRow.h"

#include "engine/FrameLoop.h"
#include "engine/Screen.h"
#include "engine/Touch.h"
#include "engine/controls/Image.h"
#include "engine/controls/Label.h"

namespace engine {
namespace {

// A press belongs to the row when it comes this soon after the last touch (seconds) and this close (units).
constexpr double kPause = 0.6;
constexpr float kReach = 50;
// For how many seconds a row spares what has come under the finger. Then even the most patient thumb has its way.
constexpr double kSpared = 1.2;

// The nearest component that answers to the finger, even if it is disabled now.
Component* ControlOf(Node* pressed) {
  for (Node* node = pressed; node; node = node->Parent().Get()) {
    for (const auto& component : node->Components()) {
      if (dynamic_cast<TouchTarget*>(component.get())) return component.get();
    }
  }
  return nullptr;
}

// The pictures and texts that the node shows, one after the other.
std::string LookOf(const Node& node) {
  std::string look;
  if (const auto image = node.Get<Image>()) look += image->PictureName();
  if (const auto label = node.Get<Label>()) look += label->GetText();
  for (const auto& child : node.Children()) {
    if (child->IsAlive() && child->IsActive()) look += LookOf(*child);
  }
  return look;
}

}  // namespace

bool TapRow::Press(Node* pressed, Vec2 place) {
  const double now = Frames().RealTime();
  const bool goesOn = m_start && now - m_lastTouch < kPause && (place - m_start->Place).Length() < kReach;
  m_lastTouch = now;
  if (!goesOn) End();
  Component* control = ControlOf(pressed);
  if (!control) return true;
  if (goesOn && !MeansStart(*control)) {
    if (!m_replaced) m_replaced = now;
    if (now - *m_replaced < kSpared) return false;
  }
  m_start = {control, LookOf(control->GetNode()), place};
  m_replaced.reset();
  return true;
}

void TapRow::Release() { m_lastTouch = Frames().RealTime(); }

void TapRow::End() {
  m_start.reset();
  m_replaced.reset();
}

// A control that looks the same means the same: the cross of one popup after that of another. And as long as the first
// control still lies in its place, the finger has moved to a neighbour.
bool TapRow::MeansStart(const Component& control) const {
  if (m_start->Control.Get() == &control) return true;
  if (!m_start->Look.empty() && m_start->Look == LookOf(control.GetNode())) return true;
  return m_start->Control && ControlOf(Screen::Instance()->List().Hit(m_start->Place).Get()) == m_start->Control.Get();
}

}  // namespace engine
