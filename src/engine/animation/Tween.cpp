/*
 * Moves, fades and shakes nodes from code. Vary is the shared clock: it waits for each frame,
 * stops when the node is gone and hands the eased share to a step. The other functions note the
 * starting value and supply that step.
 */
#include "engine/animation/Tween.h"

#include <cmath>
#include <numbers>

#include "engine/FrameLoop.h"

namespace engine {
namespace {

template <class T>
T Between(T from, T to, float share) {
  return from + (to - from) * share;
}

// Puts the node back where it was, also when the movement is stopped half way.
struct Return {
  Weak<Node> Moved;
  Vec2 Offset;
  Return(const Weak<Node>& node, Vec2 offset) : Moved(node), Offset(offset) {}
  // A copy would put the node back as well when it is destroyed, possibly in mid-movement.
  Return(const Return&) = delete;
  Return& operator=(const Return&) = delete;
  ~Return() {
    if (Moved) Moved->SetOffset(Offset);
  }
};

}  // namespace

Task Vary(Weak<Node> node, std::function<void(float)> step, float seconds, Ease ease) {
  for (float spent = 0; spent < seconds;) {
    co_await NextAnimation();
    if (!node) co_return;
    spent += Frames().SecondsFor(*node);
    // The last step gets exactly 1, whatever the frame overshoots or the ease yields.
    step(spent < seconds ? Apply(ease, spent / seconds) : 1);
  }
  // Without a duration the loop is not entered, so the end is set at once.
  if (seconds <= 0 && node) step(1);
}

Task MoveTo(Weak<Node> node, Vec2 world, float seconds, Ease ease) { return JumpTo(node, world, 0, seconds, ease); }

Task JumpTo(Weak<Node> node, Vec2 world, float height, float seconds, Ease ease) {
  // Read at the call, so the node must still exist then.
  const Vec2 from = node->WorldPosition();
  const auto step = [node, from, world, height](float share) {
    // The added height is 0 at both ends and full at share 0.5, where 4 * 0.5 * 0.5 is 1.
    node->SetWorldPosition(Between(from, world, share) + Vec2{0, 4 * height * share * (1 - share)});
  };
  return Vary(node, step, seconds, ease);
}

Task FadeTo(Weak<Node> node, float alpha, float seconds, Ease ease) {
  const auto step = [node, from = node->Alpha(), alpha](float share) { node->SetAlpha(Between(from, alpha, share)); };
  return Vary(node, step, seconds, ease);
}

Task Shake(Weak<Node> node, Vec2 strength, float seconds, int times) {
  const Return home(node, node->Offset());
  const auto step = [node, strength, times, rest = home.Offset](float share) {
    const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(times) * share;
    // The height swings faster than the width; otherwise the node would move along a line.
    const Vec2 swing{std::sin(angle), std::sin(angle * 1.3f)};
    node->SetOffset(rest + strength * swing * (1 - share));
  };
  co_await Vary(node, step, seconds, Ease::kLinear);
}

}  // namespace engine
