#include "ui/lists/ScrollToCenter.h"

#include <algorithm>
#include <cmath>

#include "core/Clock.h"
#include "engine/Node.h"
#include "engine/Task.h"

namespace game {
namespace {

using engine::ScrollView;
using engine::Vec2;

constexpr float kSharePerFrame = 0.1F;
constexpr float kNear = 0.0005F;

// The scroll position that centres the target. Content that is not longer than the view stays where it is.
Vec2 Centered(const ScrollView& view, const engine::Node& target) {
  const engine::Node& frame = view.GetNode();
  const Vec2 hidden = view.Content().RectIn(frame).Size() - frame.Size();
  const Vec2 way = target.RectIn(frame).Center() - frame.LocalRect().Center();
  const Vec2 now = view.Position();
  const auto move = [](float from, float distance, float length) {
    return length > 0 ? std::clamp(from + distance / length, 0.0F, 1.0F) : from;
  };
  return {move(now.X, way.X, hidden.X), move(now.Y, way.Y, hidden.Y)};
}

engine::Task Ease(engine::Weak<ScrollView> view, float position) {
  // The scrolling ends on a whole second, so its last stretch may be a jump.
  const auto end = Clock::UtcNow().UnixSeconds() + 1;
  while (std::abs(view->Position().Y - position) > kNear && Clock::UtcNow().UnixSeconds() < end) {
    const float now = view->Position().Y;
    view->SetVerticalPosition(now + (position - now) * kSharePerFrame);
    co_await engine::EndOfFrame();
  }
  view->SetVerticalPosition(position);
}

}  // namespace

void ScrollToCenter(ScrollView& view, const engine::Node& target) { view.SetPosition(Centered(view, target)); }

void ScrollToCenterSmoothly(ScrollView& view, const engine::Node& target) {
  static engine::TaskHandle s_moving;
  s_moving.Stop();
  s_moving = view.Start(Ease(view, Centered(view, target).Y));
}

}  // namespace game
