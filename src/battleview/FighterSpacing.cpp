#include "battleview/FighterSpacing.h"

#include <algorithm>
#include <cmath>

namespace game {
namespace {

using engine::Rect;
using engine::Vec2;

// The room that one fighter takes. Nobody stands nearer beside him, nor behind him, where a face must look over his.
constexpr Vec2 kRoom{108, 128};
constexpr int kRounds = 16;
constexpr float kShareInASecond = 7;
constexpr float kKept = 0.96f;  // share of the shift that stays each frame: it goes back where there is room

void Part(Vec2& one, Vec2& other, Vec2 room, bool areFoes) {
  const Vec2 way = other - one;
  const Vec2 share{way.X / room.X, way.Y / room.Y};
  const float distance = share.Length();
  if (distance >= 1) return;
  Vec2 push{0, room.Y / 2};  // for two fighters at the same place
  if (areFoes) {
    push = {std::copysign(room.X * (std::sqrt(1 - share.Y * share.Y) - std::abs(share.X)) / 2, way.X), 0};
  } else if (distance > 0.01f) {
    push = way * ((1 / distance - 1) / 2);
  }
  one -= push;
  other += push;
}

// A fighter who runs in may still be outside of the ground.
Vec2 Within(const Rect& ground, Vec2 place, Vec2 seen) {
  return {std::clamp(seen.X, std::min(ground.Min.X, place.X), std::max(ground.Max.X, place.X)),
          std::clamp(seen.Y, std::min(ground.Min.Y, place.Y), std::max(ground.Max.Y, place.Y))};
}

}  // namespace

void MakeRoom(std::vector<StandingFighter>& fighters, const Rect& ground, float seconds) {
  std::vector<Vec2> seen;
  for (const StandingFighter& fighter : fighters) seen.push_back(fighter.Place + fighter.Aside * kKept);
  for (int round = 0; round < kRounds; ++round) {
    for (std::size_t i = 0; i < seen.size(); ++i) {
      for (std::size_t k = i + 1; k < seen.size(); ++k) {
        Part(seen[i], seen[k], kRoom * ((fighters[i].Size + fighters[k].Size) / 2),
             fighters[i].Side != fighters[k].Side);
      }
      seen[i] = Within(ground, fighters[i].Place, seen[i]);
    }
  }
  const float share = std::min(kShareInASecond * seconds, 1.0f);
  for (std::size_t i = 0; i < seen.size(); ++i) {
    Vec2& aside = fighters[i].Aside;
    aside += (seen[i] - fighters[i].Place - aside) * share;
  }
}

}  // namespace game
