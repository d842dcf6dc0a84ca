#include "battleview/FlyingTexts.h"

#include <algorithm>
#include <cmath>

#include "battleview/EffectManager.h"

namespace game {
namespace {

// Where else a text may go, counted in its own size. When all is full it lies over the others.
constexpr engine::Vec2 kWays[] = {{0, 0}, {0, 1}, {1, 0.5f}, {-1, 0.5f}, {0, 2}, {1, 1.5f}, {-1, 1.5f}};

}  // namespace

bool FlyingTexts::IsFree(engine::Vec2 place) const {
  return std::ranges::none_of(m_shown, [this, place](const auto& text) {
    const engine::Vec2 way = text->Holder().WorldPosition() - place;
    return std::abs(way.X) < m_room.X && std::abs(way.Y) < m_room.Y;
  });
}

Checked<EffectController> FlyingTexts::Show(EffectType type, engine::Vec2 place) {
  std::erase_if(m_shown, [](const auto& text) { return !text || !text->Holder().IsActive(); });
  const auto* way = std::ranges::find_if(kWays, [&](engine::Vec2 w) { return IsFree(place + w * m_room); });
  const auto text = Effects().ShowEffect(type, way == std::end(kWays) ? place : place + *way * m_room);
  if (text) m_shown.emplace_back(text.Get());
  return text;
}

}  // namespace game
