/*
 * Finds a resting place for each new flying text by trying a fixed grid of offsets around the
 * wanted point and keeping the cheapest. Place first forgets texts that are gone, then counts the
 * rooms of the others and the caller's bars as taken. It measures the new text, moves its holder
 * and remembers the room for later calls. A room is fixed at that moment, so later movement of the
 * text is not followed.
 */
#include "battleview/FlyingTexts.h"

#include <algorithm>
#include <limits>

#include "engine/FrameLoop.h"
#include "engine/controls/Label.h"

namespace game {
namespace {

using engine::Rect;
using engine::Vec2;

constexpr float kGap = 24;  // between two numbers, which would read as one otherwise

Rect Around(Vec2 middle, Vec2 size) { return {middle - size * 0.5f, middle + size * 0.5f}; }

// Both sides are checked before multiplying, because two negative ones would give a positive area.
float CommonArea(const Rect& a, const Rect& b) {
  const Vec2 common = a.Intersection(b).Size();
  return common.X > 0 && common.Y > 0 ? common.X * common.Y : 0;
}

Vec2 SizeOf(const EffectController& text) {
  Vec2 size;
  for (engine::Label* label : text.Holder().GetAllBelow<engine::Label>()) {
    if (!label->IsVisible()) continue;
    const auto own = label->PreferredSize(label->GetNode().Size().X);
    if (own) size = {std::max(size.X, own->X), std::max(size.Y, own->Y)};
  }
  return size;
}

}  // namespace

Vec2 FreestPlace(Vec2 wanted, Vec2 size, const std::vector<Rect>& taken, float side) {
  constexpr float kStep = 15;
  constexpr int kStepsAside = 6;
  constexpr int kStepsDown = 4;
  constexpr int kStepsUp = 8;
  // Moving a text by 60 units is as bad as covering an area of 15 by 15.
  constexpr float kCostOfWay = 1.0f / 16;
  // With a side of 540 and a width of 200 the middle may go 440 either way. A text wider than the
  // screen gets 0 and stays centred, which also keeps the bounds of the clamp in order.
  const float edge = std::max(side - size.X / 2, 0.0f);
  Vec2 best = wanted;
  float least = std::numeric_limits<float>::max();
  for (int up = -kStepsDown; up <= kStepsUp; ++up) {
    for (int aside = -kStepsAside; aside <= kStepsAside; ++aside) {
      const Vec2 way = Vec2{static_cast<float>(aside), static_cast<float>(up)} * kStep;
      const Vec2 place{std::clamp(wanted.X + way.X, -edge, edge), wanted.Y + way.Y};
      // The way is counted before clamping, so at the screen's edge a step that the clamp cancels
      // still costs something.
      float cost = (way.X * way.X + way.Y * way.Y) * kCostOfWay;
      for (const Rect& other : taken) cost += CommonArea(Around(place, size), other);
      // On equal cost the earlier place stays; rows are tried from below, each from the left.
      if (cost >= least) continue;
      least = cost;
      best = place;
    }
  }
  return best;
}

void FlyingTexts::Place(EffectController& text, Vec2 wanted, std::vector<Rect> bars) {
  // A text that is placed again must not avoid its own old room.
  std::erase_if(m_shown, [&text](const Flying& one) {
    return !one.Text || !one.Text->Holder().IsActive() || one.Text.Get() == &text;
  });
  std::vector<Rect> taken = std::move(bars);
  for (const Flying& one : m_shown) taken.push_back(one.Room);
  // Half the gap lies on each side, so two touching rooms leave 12 + 12 = 24 between their texts.
  const Vec2 size = SizeOf(text) + Vec2{kGap, 0};
  const Vec2 place = FreestPlace(wanted, size, taken, engine::Frames().Screen().Size.X / 2);
  text.Holder().SetWorldPosition(place);
  m_shown.push_back({&text, Around(place, size)});
}

}  // namespace game
