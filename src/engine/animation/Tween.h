#pragma once

#include "engine/Geometry.h"
#include "engine/Node.h"
#include "engine/Task.h"
#include "engine/animation/Ease.h"

namespace engine {

// Movements that a screen works out itself; what is known beforehand is an animation in its file. They follow the clock
// of the moved node, and end when it is gone:
//
//   co_await MoveTo(drop, m_rewardBox->WorldPosition(), 0.4f, Ease::kInQuint);   one after another
//   co_await Together(JumpTo(icon, place, 50, 0.4f), FadeTo(icon, 0, 0.3f));     side by side
//   m_move = Start(MoveTo(...));  m_move.Stop();
Task MoveTo(Weak<Node> node, Vec2 world, float seconds, Ease ease = Ease::kOutQuad);
// Moves the node in an arc whose middle is this much higher than the straight way.
Task JumpTo(Weak<Node> node, Vec2 world, float height, float seconds, Ease ease = Ease::kLinear);
Task FadeTo(Weak<Node> node, float alpha, float seconds, Ease ease = Ease::kOutQuad);
// For movements without a function of their own: calls the step in each frame with the share of the way that is done,
// 1 at the end.
Task Vary(Weak<Node> node, std::function<void(float)> step, float seconds, Ease ease = Ease::kLinear);

// Swings the node around its place so many times, by this many units at most and ever less, and puts it back there.
Task Shake(Weak<Node> node, Vec2 strength, float seconds, int times = 10);

}  // namespace engine
