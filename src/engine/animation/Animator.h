#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Component.h"
#include "engine/animation/Animation.h"
#include "engine/look/Attributes.h"

namespace engine {

class Builder;

// Plays the named states of its blueprint: popups, buttons, characters and effects alike. Each time the node becomes
// visible the default state begins anew.
class Animator : public Component {
 public:
  void Read(Attributes& in) override;  // anim="popup" plays an animation that styles.xml gives to all files
  void OnCreate() override;
  void OnShow(bool first) override;
  void OnAnimate(float seconds) override;

  // Plays a state from its start, or from this share of its time. When the blueprint lacks the state only the name
  // becomes current, and "Idle" is shown.
  void Play(std::string_view state, float from = 0);
  // A task that ends when the state has, or when nobody sees it any more: co_await m_animator->PlayToEnd("Attack");
  Task PlayToEnd(std::string state);
  const std::string& Current() const { return m_current; }
  // The share of the state's time that has passed, from 0 to 1; after the first round of a loop it stays above 1.
  float Progress() const;
  bool Has(std::string_view state) const { return m_animation && m_animation->Find(state); }

  float Speed() const { return m_speed; }
  void SetSpeed(float speed) { m_speed = speed; }

 private:
  friend class Builder;

  void Enter();
  void CallUntil(float time);
  void Finish();
  void Apply(float time);
  Animation::Value ReadChannel(const Animation::Channel& channel) const;
  void WriteChannel(const Animation::Channel& channel, const Animation::Value& value) const;
  Animation::Value Sample(const Animation::Track& track, float time) const;

  std::shared_ptr<const Animation> m_animation;
  std::vector<Weak<Node>> m_targets;       // the animated nodes, in the order in which the animation numbers them
  std::vector<Listener<>> m_handlers;      // the handlers that states call, in the same order as in the animation
  std::vector<Animation::Value> m_rest;    // each channel's value in the blueprint
  std::vector<Animation::Value> m_before;  // each channel's value when the current state began
  std::string m_current;
  const Animation::State* m_state = nullptr;
  float m_time = 0;
  float m_speed = 1;
  bool m_finished = false;
  std::size_t m_nextCall = 0;
  unsigned m_plays = 0;  // changes with each Play(), which tells whether a handler began another state
};

}  // namespace engine
