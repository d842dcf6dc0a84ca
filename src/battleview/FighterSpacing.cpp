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
// How far inside the ground's edge a fighter is shown at least, so that all of him is on the screen even when he lies.
constexpr float kReach = 50;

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

// Keeps a figure between two borders that lie inside the ground's edges, so that all of it is on the screen. For a
// fighter who still runs in from outside, they lie as far outside as he is, and move in while he comes near the ground.
Vec2 Within(const Rect& ground, const StandingFighter& fighter, Vec2 seen) {
  const Vec2 place = fighter.Place;
  const float outside = std::max({ground.Min.X - place.X, place.X - ground.Max.X, 0.0f});
  const float inset = std::max(kReach * fighter.Size - 2 * outside, -outside);
  return {std::clamp(seen.X, ground.Min.X + inset, ground.Max.X - inset),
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
      seen[i] = Within(ground, fighters[i], seen[i]);
    }
  }
  const float share = std::min(kShareInASecond * seconds, 1.0f);
  for (std::size_t i = 0; i < seen.size(); ++i) {
    Vec2& aside = fighters[i].Aside;
    aside += (seen[i] - fighters[i].Place - aside) * share;
    // A push is faster than the shift, and must not carry the figure over the edge.
    aside = Within(ground, fighters[i], fighters[i].Place + aside) - fighters[i].Place;
  }
}

}  // namespace game
