/*
 * Flies an orb along a random curve and then disposes of it. Fly starts a task that plays the
 * start animation in place, moves the orb for half a second and plays the end animation. The final
 * Hide leads to OnHide, which destroys the orb.
 */
#include "features/rewards/missions/UIOrbEffect.h"

#include <array>

#include "core/RandomUtility.h"
#include "engine/animation/Tween.h"

namespace game {
namespace {

const RegisterClass<UIOrbEffect> kClass;

constexpr float kFlightSeconds = 0.5f;

using Curve = std::array<Vec2, 4>;

// A cubic Bezier curve whose bend is drawn at random, so that the orbs spread out.
Curve RandomBow(Vec2 from, Vec2 to, float direction) {
  const float aside = static_cast<float>(RandomUtility::GenerateRange(15, 100)) * direction;
  const auto ahead = static_cast<float>(RandomUtility::GenerateRange(50, 100));
  // From (0, 0) to (100, 200) with direction 1, aside 40 and ahead 60, the inner points are (-40,
  // 60) and (60, 140).
  return {from, from + Vec2{-aside, ahead}, to + Vec2{-aside, -ahead}, to};
}

// Mirrors the ease-out curve, so the orb starts slowly and speeds up: at time 0.5 the result is
// about 0.13.
float EaseInCircular(float time) { return 1 - engine::Apply(engine::Ease::kOutCirc, 1 - time); }

Vec2 PointOn(const Curve& curve, float done) {
  const float left = 1 - done;
  return curve[0] * (left * left * left) + curve[1] * (3 * left * left * done) + curve[2] * (3 * left * done * done) +
         curve[3] * (done * done * done);
}

}  // namespace

void UIOrbEffect::Bind(Binder& b) { b("m_image", m_image)("m_animator", m_animator); }

void UIOrbEffect::Fly(Vec2 from, Vec2 to, float direction) { Start(Flight(from, to, direction)); }

Task UIOrbEffect::Flight(Vec2 from, Vec2 to, float direction) {
  GetNode().SetWorldPosition(from);
  co_await m_animator->PlayToEnd("Start");
  m_animator->Play("Move");
  // The curve is drawn once, in the capture; drawing it in each step would make the orb jump.
  const std::function<void(float)> step = [this, bow = RandomBow(from, to, direction)](float done) {
    GetNode().SetWorldPosition(PointOn(bow, EaseInCircular(done)));
  };
  co_await engine::Vary(GetNode(), step, kFlightSeconds);
  co_await m_animator->PlayToEnd("End");
  Hide();
}

}  // namespace game
