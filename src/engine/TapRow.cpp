#include "engine/TapRow.h"

#include <utility>

#include "engine/FrameLoop.h"
#include "engine/Screen.h"
#include "engine/Touch.h"
#include "engine/controls/Deliberate.h"
#include "engine/controls/Image.h"
#include "engine/controls/Label.h"

namespace engine {
namespace {

// A press belongs to the row when it comes this close (units).
constexpr float kReach = 50;
constexpr double kSpared = 0.7;  // for how many seconds a row spares what has come under the finger and is no news
// The same for what the player expects: nobody who taps twice within this time means two things.
constexpr double kDoubleTap = 0.25;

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
  m_goesOn = !HasRested();
  const bool isInPlace = m_goesOn && (place - m_start->Place).Length() < kReach;
  const double lastTouch = std::exchange(m_lastTouch, Frames().RealTime());
  if (!isInPlace) {
    End();
    m_start = {.Place = place};
  }
  Component* control = ControlOf(pressed);
  if (!control) return true;
  if (isInPlace && !MeansStart(*control) && IsSpared(*control, lastTouch)) return false;
  m_start = {.Place = place, .HasControl = true, .Control = control, .Look = LookOf(control->GetNode())};
  m_newcomer = nullptr;
  m_sparedSince.reset();
  return true;
}

void TapRow::Release() { m_lastTouch = Frames().RealTime(); }

bool TapRow::HasRested(double pause) const { return !m_start || Frames().RealTime() - m_lastTouch >= pause; }

void TapRow::End() {
  m_start.reset();
  m_newcomer = nullptr;
  m_sparedSince.reset();
}

void TapRow::ForgetStart() {
  if (m_start) m_start = Start{.Place = m_start->Place, .HasControl = true, .IsNextExpected = true};
}

void TapRow::ForgetControl() {
  if (!m_start) return;
  m_start->HasControl = true;
  m_start->Control = nullptr;
  m_start->IsNewsOpen = true;
  m_sparedSince.reset();
}

void TapRow::ForgetLook() {
  if (m_start) m_start = Start{.Place = m_start->Place, .HasControl = true};
}

// A control that looks the same means the same: the cross of one popup after that of another, but not the "OK" of a
// question that nobody has read. And as long as the place of the first tap is as it was, the finger has moved to a
// neighbour.
bool TapRow::MeansStart(const Component& control) const {
  if (m_start->Control.Get() == &control) return true;
  if (!m_start->Look.empty() && m_start->Look == LookOf(control.GetNode())) {
    return !m_start->IsNewsOpen || !control.GetNode().GetInParents<Deliberate>();
  }
  const Component* there = ControlOf(Screen::Instance()->List().Hit(m_start->Place).Get());
  return m_start->HasControl ? there && there == m_start->Control.Get() : !there;
}

// Whoever taps where nothing is may be waiting for what comes. Only what is deliberate must not come by chance.
bool TapRow::IsSpared(Component& control, double lastTouch) {
  const auto deliberate = control.GetNode().GetInParents<Deliberate>();
  if (deliberate && deliberate->NeedsRest) return true;
  if (!m_start->HasControl) return false;
  if (!m_sparedSince) m_sparedSince = lastTouch;
  if (m_newcomer != &control) {
    m_newcomer = control;
    m_newcomerSince = lastTouch;
  }
  // What comes anew with every tap is not spared for ever.
  const double spared = m_start->IsNewsOpen ? kNewsSpared : m_start->IsNextExpected ? kDoubleTap : kSpared;
  return m_lastTouch - m_newcomerSince < spared && m_lastTouch - *m_sparedSince < kNewsSpared;
}

}  // namespace engine
