/*
 * Runs an owner's opening and closing as two tasks that watch its animator; Enter() and Leave()
 * each stop the other's task. A stopped task no longer calls its callback, so a popup reopened
 * while closing reports only that it has entered. Without an animator both callbacks still come.
 */
#include "ui/Appearance.h"

#include "engine/Input.h"
#include "engine/animation/Animator.h"

namespace game {
namespace {

constexpr const char* kOpen = "Open";
constexpr const char* kIdle = "Idle";
constexpr const char* kClose = "Popup_Close";

using engine::Animator;
using engine::Weak;

Weak<Animator> AnimatorOf(const engine::Component& owner) { return owner.GetNode().Get<Animator>().Get(); }

engine::Task SeeOpening(Weak<Animator> animator, std::function<void()> then) {
  // Any state but kOpen counts as seen, and so does a missing animator, or the callback would
  // never come.
  const auto isSeen = [animator] { return !animator || animator->Current() != kOpen; };
  co_await engine::Until(isSeen);
  then();
}

engine::Task SeeClosing(Weak<Animator> animator, Weak<engine::Node> node, std::function<void()> then) {
  if (animator) co_await animator->PlayToEnd(kClose);
  node->Hide();
  then();
}

}  // namespace

void Appearance::Enter(std::function<void()> entered) {
  engine::Input::Create().Spare();
  // Asked before Stop(), which ends the very task that IsLeaving() looks at.
  const bool wasLeaving = IsLeaving();
  m_leaving.Stop();
  m_owner.GetNode().Show();
  // Must come before SeeOpening() starts: the state would still be kClose, which counts as already
  // opened.
  if (wasLeaving) ReplayOpening();
  m_entering.Stop();
  m_entering = m_owner.GetNode().Start(SeeOpening(AnimatorOf(m_owner), std::move(entered)));
}

void Appearance::Leave(std::function<void()> left) {
  engine::Input::Create().Spare(engine::Input::kMenu);  // a double tap presses nothing behind the owner
  m_entering.Stop();
  engine::Node& node = m_owner.GetNode();
  // The animation of a node inside a hidden one never ends, so it is not played.
  const Weak<Animator> animator = node.IsVisible() ? AnimatorOf(m_owner) : nullptr;
  if (animator) {
    m_leaving = node.Start(SeeClosing(animator, node, std::move(left)));
  } else {
    node.Hide();
    left();
  }
}

void Appearance::ReplayOpening() {
  if (const auto animator = AnimatorOf(m_owner)) animator->Play(kOpen);
}

bool Appearance::IsMoving() const {
  const auto animator = AnimatorOf(m_owner);
  return animator && animator->Current() != kIdle;
}

}  // namespace game
