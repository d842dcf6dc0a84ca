/*
 * Plays an Animation on the nodes of a blueprint. OnCreate stores each channel's rest value, Play
 * chooses a state, and Enter notes the values at its start and resets what the state leaves alone.
 * Each OnAnimate then moves the time on, writes the sampled values, runs the calls that are due
 * and finishes the state. Channels, m_rest and m_before share one index. Since a handler may call
 * Play at any time, m_plays is compared after calls before the old state is used further.
 */
#include "engine/animation/Animator.h"

#include <algorithm>
#include <cmath>

#include "engine/Guard.h"
#include "engine/Node.h"
#include "engine/controls/Visual.h"
#include "engine/look/Blueprint.h"
#include "engine/look/Builder.h"

namespace engine {
namespace {

using Property = Animation::Property;
using Value = Animation::Value;

const RegisterTrait<Animator> kAnimation("anim");

// The value of a channel: what the file says is relative to the node's value in the blueprint.
Value OnTopOf(const Value& rest, const Value& said, Property what) {
  // With a rest scale of 2, a said 0.85 gives 1.7 on both axes; with a rest rotation of 10, a said
  // -110 gives -100.
  switch (what) {
    case Property::kShown:
    case Property::kColor: return said;
    case Property::kScale: return {rest[0] * said[0], rest[1] * said[0]};
    case Property::kScaleX:
    case Property::kScaleY:
    case Property::kAlpha: return {rest[0] * said[0]};
    default: return {rest[0] + said[0]};
  }
}

// Mixes all four floats, as unused ones are 0 on both sides. A share above 1, as kOutBack gives,
// goes past the target.
Value Mix(const Value& from, const Value& to, float share) {
  Value mixed{};
  for (std::size_t i = 0; i < mixed.size(); ++i) mixed[i] = from[i] + (to[i] - from[i]) * share;
  return mixed;
}

}  // namespace

// --- What is played

void Animator::Read(Attributes& in) { in.m_builder.ReadAnimation(*this, in.Text("anim")); }

// Must run before a state writes to the nodes, or a moved value would be taken for the
// blueprint's.
void Animator::OnCreate() {
  if (!m_animation) return;
  for (const Animation::Channel& channel : m_animation->Channels) m_rest.push_back(ReadChannel(channel));
}

void Animator::OnShow(bool) {
  if (m_animation) Play(m_animation->Default);
}

void Animator::Play(std::string_view state, float from) {
  // Counted even when the state is not found, so that waiting tasks and running calls notice the
  // change.
  ++m_plays;
  m_current = state;
  m_time = 0;
  m_nextCall = 0;
  m_finished = false;
  m_state = nullptr;
  if (!m_animation) return;
  const Animation::State* found = m_animation->Find(state);
  m_state = found ? found : m_animation->Find("Idle");
  if (!m_state) return;
  // Starting at half of 0.2 seconds sets the time to 0.1. Calls before that are skipped, while one
  // at exactly 0.1 still runs with the next frame.
  m_time = from * m_state->Time;
  while (m_nextCall < m_state->Calls.size() && m_state->Calls[m_nextCall].At < m_time) ++m_nextCall;
  if (!m_rest.empty()) Enter();
}

// Notes each channel before resetting it, moved or not, so that m_before has the same indices as
// the channels. The state's first values are written at once, without waiting for a frame.
void Animator::Enter() {
  const auto& channels = m_animation->Channels;
  m_before.clear();
  for (std::size_t i = 0; i < channels.size(); ++i) {
    m_before.push_back(ReadChannel(channels[i]));
    const auto moves = [i](const Animation::Track& track) { return track.Channel == i; };
    // Channels that this state does not move go back to their place: an arm must not stay lifted.
    if (std::none_of(m_state->Tracks.begin(), m_state->Tracks.end(), moves)) WriteChannel(channels[i], m_rest[i]);
  }
  Apply(m_time);
}

Task Animator::PlayToEnd(std::string state) {
  Play(state);
  // Another Play also ends the wait, including the one that Finish makes for the next state. A
  // loop counts as over after its first round.
  const auto isOver = [self = Weak<Animator>(this), play = m_plays] {
    return !self || !self->IsVisible() || self->m_plays != play || self->Progress() >= 1;
  };
  co_await Until(isOver);
}

// Without a state or a length there is nothing to wait for, so the share is 1.
float Animator::Progress() const { return m_state && m_state->Time > 0 ? m_time / m_state->Time : 1; }

// --- Playing

void Animator::OnAnimate(float seconds) {
  if (!m_state || m_finished || m_speed <= 0) return;
  const float length = m_state->Time;
  // A loop without length would divide by zero below, so it is played as a state that ends.
  const bool loops = m_state->AtEnd == Animation::End::kLoop && length > 0;
  // A float that counted on for days could not take a frame's time any more.
  if (loops && m_time >= 2 * length) m_time = length + std::fmod(m_time, length);
  // Must follow the wrapping above. In a loop of 1 second, 2.98 is wrapped to 1.98 and a step of
  // 0.05 leads to 2.03, a new round; compared with the old 2.98 it would go unnoticed.
  const float before = m_time;
  m_time += seconds * m_speed;
  if (!loops) m_time = std::min(m_time, length);
  const float place = loops ? std::fmod(m_time, length) : m_time;
  // The nodes are written before the handlers run, so what a handler changes is not overwritten in
  // the same frame.
  Apply(place);

  const unsigned play = m_plays;
  // From 0.95 to 1.05 in a loop of 1 second, the calls left up to 1 run first, then those from the
  // start up to 0.05. A step over several rounds does not repeat the calls for each.
  if (loops && std::floor(m_time / length) > std::floor(before / length)) {
    CallUntil(length);
    if (play == m_plays) m_nextCall = 0;
  }
  if (play == m_plays) CallUntil(place);
  // A handler may have begun another state.
  if (play == m_plays && !loops && m_time >= length) Finish();
}

void Animator::CallUntil(float time) {
  const unsigned play = m_plays;
  while (play == m_plays && m_nextCall < m_state->Calls.size() && m_state->Calls[m_nextCall].At <= time) {
    // Moves on before calling: a handler that starts a state sets m_nextCall to 0, and counting
    // afterwards would skip that state's first call.
    const std::size_t handler = m_state->Calls[m_nextCall++].Handler;
    Call(GetNode(), m_handlers[handler]);
  }
}

void Animator::Finish() {
  // Set before Play, which clears it again; the other way round the next state would stand still.
  m_finished = true;
  if (m_state->AtEnd == Animation::End::kHide) return Hide();
  if (!m_state->Next.empty()) Play(m_state->Next);
}

void Animator::Apply(float time) {
  for (const Animation::Track& track : m_state->Tracks) {
    WriteChannel(m_animation->Channels[track.Channel], Sample(track, time));
  }
}

// Walks the keys up to the given time, starting from the value the state found, and holds the last
// key's value after it. Halfway between 0.85 and 1 with a linear ease and a rest of 1, the result
// is 0.925. The divisor is above 0, since key.At lies after time and fromTime does not.
Value Animator::Sample(const Animation::Track& track, float time) const {
  const Property what = m_animation->Channels[track.Channel].What;
  const Value& rest = m_rest[track.Channel];
  Value from = m_before[track.Channel];
  float fromTime = 0;
  for (const Animation::Key& key : track.Keys) {
    const Value to = OnTopOf(rest, key.To, what);
    if (time < key.At) {
      // Visibility has no values in between and switches when the key is reached.
      if (what == Property::kShown) return from;
      return Mix(from, to, engine::Apply(key.How, (time - fromTime) / (key.At - fromTime)));
    }
    from = to;
    fromTime = key.At;
  }
  return from;
}

// --- Properties of nodes

Value Animator::ReadChannel(const Animation::Channel& channel) const {
  const Node* node = m_targets[channel.Target].Get();
  // A node that is gone reads as zeros, and writing to it does nothing.
  if (!node) return {};
  switch (channel.What) {
    case Property::kX: return {node->Offset().X};
    case Property::kY: return {node->Offset().Y};
    case Property::kScale: return {node->Scale().X, node->Scale().Y};
    case Property::kScaleX: return {node->Scale().X};
    case Property::kScaleY: return {node->Scale().Y};
    case Property::kRotation: return {node->Rotation()};
    case Property::kAlpha: return {node->Alpha()};
    case Property::kWidth: return {node->Size().X};
    case Property::kHeight: return {node->Size().Y};
    case Property::kShown: return {node->IsActive() ? 1.0f : 0.0f};
    case Property::kColor: {
      const auto visual = node->Get<Visual>();
      const Color tint = visual ? visual->Tint() : Color();
      return {static_cast<float>(tint.R), static_cast<float>(tint.G), static_cast<float>(tint.B),
              static_cast<float>(tint.A)};
    }
  }
  return {};
}

void Animator::WriteChannel(const Animation::Channel& channel, const Value& value) const {
  Node* node = m_targets[channel.Target].Get();
  if (!node) return;
  switch (channel.What) {
    case Property::kX: return node->SetOffset({value[0], node->Offset().Y});
    case Property::kY: return node->SetOffset({node->Offset().X, value[0]});
    case Property::kScale: return node->SetScale(Vec2{value[0], value[1]});
    case Property::kScaleX: return node->SetScale(Vec2{value[0], node->Scale().Y});
    case Property::kScaleY: return node->SetScale(Vec2{node->Scale().X, value[0]});
    case Property::kRotation: return node->SetRotation(value[0]);
    case Property::kAlpha: return node->SetAlpha(value[0]);
    case Property::kWidth: return node->SetWidth(value[0]);
    case Property::kHeight: return node->SetHeight(value[0]);
    case Property::kShown: return node->SetActive(value[0] > 0);
    case Property::kColor: {
      // An ease that overshoots can leave the range of a byte, and converting such a float would
      // be undefined.
      const auto byte = [&value](std::size_t i) {
        return static_cast<std::uint8_t>(std::clamp(value[i], 0.0f, 255.0f));
      };
      if (const auto visual = node->Get<Visual>()) visual->SetTint({byte(0), byte(1), byte(2), byte(3)});
      return;
    }
  }
}

}  // namespace engine
