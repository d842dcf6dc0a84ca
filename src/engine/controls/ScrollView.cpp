#include "engine/controls/ScrollView.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "engine/FrameLoop.h"
#include "engine/Guard.h"
#include "engine/Input.h"
#include "engine/look/Blueprint.h"

namespace engine {
namespace {

const RegisterElement<ScrollView> kScroll("scroll");

constexpr float kSlowdown = 0.135f;  // the share of its speed that the content keeps after a second
constexpr float kReturnPerSecond = 12;
constexpr float kSlowest = 5;  // units a second, below which the content stands still

std::vector<ScrollView*>& Shown() {
  static std::vector<ScrollView*> shown;
  return shown;
}

// How far the content follows a finger that pulls it beyond its end: less and less, and never as far as the view is
// long.
float Pulled(float excess, float view) {
  return std::copysign((1 - 1 / (std::abs(excess) * 0.55f / std::max(view, 1.0f) + 1)) * view, excess);
}

// How far the content must move along one axis so that the view shows nothing empty. Content that is shorter than the
// view goes to its start.
float ExcessOf(float viewMin, float viewMax, float contentMin, float contentMax, bool startsAtMax) {
  const bool isShort = contentMax - contentMin <= viewMax - viewMin;
  if (isShort) return startsAtMax ? viewMax - contentMax : viewMin - contentMin;
  if (contentMax < viewMax) return viewMax - contentMax;
  if (contentMin > viewMin) return viewMin - contentMin;
  return 0;
}

}  // namespace

ScrollView::~ScrollView() { std::erase(Shown(), this); }

void ScrollView::Read(Attributes& in) {
  struct Axes {
    bool Vertical, Horizontal;
  } axes{true, false};
  in("axis", axes, {{"v", {true, false}}, {"h", {false, true}}, {"both", {true, true}}});
  m_vertical = axes.Vertical;
  m_horizontal = axes.Horizontal;
  in("enabled", m_enabled).Link("content", m_content).Event("scroll", m_handler);
}

void ScrollView::OnCreate() {
  GetNode().SetClips(true);
  if (!m_content && !GetNode().Children().empty()) m_content = *GetNode().Children().front();
}

void ScrollView::OnShow(bool) { Shown().push_back(this); }

void ScrollView::OnHide() {
  std::erase(Shown(), this);
  m_dragging = false;
  m_speed = {};
}

bool ScrollView::Covers(Vec2 place) const { return GetNode().LocalRect().Contains(place); }

void ScrollView::SetEnabled(bool enabled) {
  m_enabled = enabled;
  m_dragging = m_dragging && enabled;
}

// --- Place

Vec2 ScrollView::Position() const {
  const Rect view = GetNode().LocalRect();
  const Rect content = m_content->RectIn(GetNode());
  const Vec2 hidden = content.Size() - view.Size();
  return {hidden.X > 0 ? (view.Min.X - content.Min.X) / hidden.X : 0,
          hidden.Y > 0 ? (view.Min.Y - content.Min.Y) / hidden.Y : 1};
}

void ScrollView::SetPosition(Vec2 position) {
  const Vec2 hidden = m_content->RectIn(GetNode()).Size() - GetNode().LocalRect().Size();
  const Vec2 change = Position() - position;
  MoveContent(Vec2{std::max(hidden.X, 0.0f), std::max(hidden.Y, 0.0f)} * change);
  m_speed = {};
}

void ScrollView::MoveContent(Vec2 by) {
  if (by != Vec2{}) m_content->SetOffset(m_content->Offset() + by);
}

Vec2 ScrollView::Excess() const {
  const Rect view = GetNode().LocalRect();
  const Rect content = m_content->RectIn(GetNode());
  return {m_horizontal ? ExcessOf(view.Min.X, view.Max.X, content.Min.X, content.Max.X, false) : 0,
          m_vertical ? ExcessOf(view.Min.Y, view.Max.Y, content.Min.Y, content.Max.Y, true) : 0};
}

// --- Movement

bool ScrollView::Takes(Touch touch) const {
  return m_enabled && m_content && (touch == Touch::kDragBegin || touch == Touch::kDrag || touch == Touch::kDragEnd);
}

Vec2 ScrollView::Along(Vec2 way) const {
  const Vec2 own = GetNode().ToWorld().Inverse().Turn(way);
  return {m_horizontal ? own.X : 0, m_vertical ? own.Y : 0};
}

void ScrollView::OnTouch(Touch touch, const TouchEvent& event) {
  if (!m_content) return;
  if (touch == Touch::kDragBegin) {
    m_dragging = true;
    m_startOffset = m_content->Offset();
    // The way that a finger goes before it drags is made up for at once, which is no speed.
    const Vec2 way = Along(event.Position - event.Start);
    m_lastOffset = m_startOffset + way * (Input::kDragStart / way.Length());
    m_speed = {};
  }
  if (touch == Touch::kDragEnd) m_dragging = false;
  if (touch != Touch::kDrag || !m_dragging) return;
  m_content->SetOffset(m_startOffset + Along(event.Position - event.Start));
  const Vec2 excess = Excess();
  const Vec2 view = GetNode().Size();
  MoveContent(excess - Vec2{Pulled(excess.X, view.X), Pulled(excess.Y, view.Y)});
}

void ScrollView::Turn(Vec2 steps) {
  if (!m_enabled || !m_content) return;
  constexpr float kStep = 80;
  // Few mice have a second wheel, so one wheel moves a view along whichever axis it has.
  const Vec2 way = m_vertical ? Vec2{0, -steps.Y} : Vec2{steps.Y, 0};
  MoveContent(way * kStep);
  MoveContent(Excess());
  m_speed = {};
}

void ScrollView::OnUpdate(float seconds) {
  if (!m_content || seconds <= 0) return;
  if (m_dragging) {
    const Vec2 now = (m_content->Offset() - m_lastOffset) * (1 / seconds);
    m_speed += (now - m_speed) * std::min(1.0f, seconds * 10);
    m_lastOffset = m_content->Offset();
    return;
  }
  const Input& input = Input::Create();
  if (input.IsHeld() && input.Pressed() && input.Pressed()->IsInside(GetNode())) m_speed = {};
  const Vec2 excess = Excess();
  const float back = 1 - std::exp(-kReturnPerSecond * seconds);
  const auto step = [&](float& speed, float over) {
    if (over != 0) {
      speed = 0;
      return std::abs(over) < 0.5f ? over : over * back;
    }
    speed *= std::pow(kSlowdown, seconds);
    if (std::abs(speed) < kSlowest) speed = 0;
    return speed * seconds;
  };
  const float x = step(m_speed.X, excess.X);
  const float y = step(m_speed.Y, excess.Y);
  MoveContent({x, y});
}

void ScrollView::TellAll() {
  const std::vector<ScrollView*> shown = Shown();
  for (ScrollView* view : shown) {
    // The listener of one view may have hidden the next.
    const auto& now = Shown();
    if (std::find(now.begin(), now.end(), view) != now.end() && view->m_content) view->Tell();
  }
}

void ScrollView::Tell() {
  // A list that was filled anew starts at its beginning, without sliding there.
  const Vec2 size = m_content->Size();
  if (!m_dragging && size != m_contentSize) MoveContent(Excess());
  m_contentSize = size;
  const Vec2 position = Position();
  if (position == m_told) return;
  m_told = position;
  Call(GetNode(), OnScroll, position);
  Call(GetNode(), m_handler);
  Frames().Root().LayoutNow();
}

}  // namespace engine
