#include "engine/animation/Animation.h"

#include <algorithm>
#include <pugixml.hpp>

#include "core/Error.h"
#include "core/Numbers.h"
#include "engine/Color.h"
#include "engine/look/BlueprintLibrary.h"

namespace engine {
namespace {

using Property = Animation::Property;

// The count must fit the entries: a spare one would have an empty name, which a key without a prop
// would match as kX.
constexpr std::array<std::pair<std::string_view, Property>, 11> kProperties{{{"x", Property::kX},
                                                                             {"y", Property::kY},
                                                                             {"scale", Property::kScale},
                                                                             {"scale-x", Property::kScaleX},
                                                                             {"scale-y", Property::kScaleY},
                                                                             {"rotation", Property::kRotation},
                                                                             {"alpha", Property::kAlpha},
                                                                             {"width", Property::kWidth},
                                                                             {"height", Property::kHeight},
                                                                             {"color", Property::kColor},
                                                                             {"shown", Property::kShown}}};

// Reads one animation and is then used up, since the result and the error text build up in its
// members. Lists taken over from a base are extended at their end, so indices in inherited states
// stay valid.
class AnimationReader {
 public:
  explicit AnimationReader(const BlueprintFile& file) : m_file(file) {}

  std::shared_ptr<const Animation> Read(pugi::xml_node element) {
    Check(element, {"name", "base", "default"});
    // The base comes first because its copy replaces the whole animation, including anything read
    // before it.
    if (const auto base = element.attribute("base")) ReadBase(element, base.value());
    for (const pugi::xml_node state : element.children()) ReadState(state);
    if (const auto first = element.attribute("default")) m_animation->Default = first.value();
    // The order of choice is the element's own default, the one inherited from the base, then the
    // first state. An animation without states keeps an empty default and fails the check below.
    if (m_animation->Default.empty() && !m_animation->States.empty()) {
      m_animation->Default = m_animation->States.front().Name;
    }
    if (!m_animation->Find(m_animation->Default)) Fail(element, "no state " + m_animation->Default);
    // Checked after all states are read, so a state may name one that stands further down.
    for (const Animation::State& state : m_animation->States) {
      if (!state.Next.empty() && !m_animation->Find(state.Next)) Fail(element, "no state " + state.Next);
    }
    if (!m_errors.empty()) throw game::DataError(m_errors);
    return m_animation;
  }

 private:
  // Notes a mistake as "file:line: text" and returns, so the caller must itself leave or go on
  // with a harmless value.
  void Fail(pugi::xml_node element, const std::string& text) {
    if (!m_errors.empty()) m_errors += '\n';
    m_errors += m_file.Name + ':' + std::to_string(m_file.LineOf(element)) + ": " + text;
  }

  void Check(pugi::xml_node element, std::initializer_list<std::string_view> known) {
    for (const auto& attribute : element.attributes()) {
      if (std::find(known.begin(), known.end(), attribute.name()) == known.end()) {
        Fail(element, std::string("unknown attribute ") + attribute.name());
      }
    }
  }

  // Gives the absent value for a missing attribute and also for an unreadable one, but notes a
  // mistake just for the latter.
  float Number(pugi::xml_node element, const char* name, float absent) {
    const auto attribute = element.attribute(name);
    if (!attribute) return absent;
    const auto number = game::ParseFloat(attribute.value());
    if (!number) Fail(element, std::string(name) + " is no number: " + attribute.value());
    return number.value_or(absent);
  }

  void ReadBase(pugi::xml_node element, const std::string& name) {
    const auto base = BlueprintLibrary::Instance().FindAnimation(name);
    if (!base) return Fail(element, "no animation " + name + " stands above");
    *m_animation = *base;
  }

  void ReadState(pugi::xml_node element) {
    // Comments and text between the states are nodes too, and are passed over.
    if (element.type() != pugi::node_element) return;
    if (std::string_view(element.name()) != "state")
      return Fail(element, std::string("unknown element ") + element.name());
    Check(element, {"name", "time", "next", "end"});
    Animation::State state;
    state.Name = element.attribute("name").value();
    // Must be known before the children are read, since a key without "at" lies at the state's
    // end.
    state.Time = Number(element, "time", 0);
    state.Next = element.attribute("next").value();
    for (const pugi::xml_node child : element.children()) {
      const std::string_view kind = child.name();
      if (kind == "key") {
        ReadKey(child, state);
      } else if (kind == "call") {
        Check(child, {"at", "do"});
        state.Calls.push_back({Number(child, "at", 0), Handler(child.attribute("do").value())});
      } else if (child.type() == pugi::node_element) {
        Fail(child, "unknown element " + std::string(kind));
      }
    }
    // The end's call is added after the written ones, and the stable sort keeps that order at
    // equal times: with time 0.2, a call at 0.2 still runs before the end's handler.
    ReadEnd(element.attribute("end").value(), state);
    std::stable_sort(state.Calls.begin(), state.Calls.end(), [](const auto& a, const auto& b) { return a.At < b.At; });
    // A state with a known name replaces the old one whole, at the same place in the list; keys of
    // the two are not merged. This holds for inherited states and for a name used twice in one
    // element.
    auto& states = m_animation->States;
    const auto inherited =
        std::find_if(states.begin(), states.end(), [&state](const auto& one) { return one.Name == state.Name; });
    if (inherited == states.end()) return states.push_back(std::move(state));
    *inherited = std::move(state);
  }

  // Any word besides the three known ones is taken as a handler's name and becomes a call at the
  // state's time, while AtEnd stays kHold.
  void ReadEnd(std::string_view end, Animation::State& state) {
    if (end == "loop") {
      state.AtEnd = Animation::End::kLoop;
    } else if (end == "hide") {
      state.AtEnd = Animation::End::kHide;
    } else if (!end.empty() && end != "hold") {
      state.Calls.push_back({state.Time, Handler(end)});
    }
  }

  // Adds one key, or two when "from" is given: in a state of 0.2 seconds, from 0.85 to 1 becomes a
  // key of 0.85 at 0 and one of 1 at 0.2. The ease belongs to the second, as it describes the way
  // to that key.
  void ReadKey(pugi::xml_node element, Animation::State& state) {
    Check(element, {"node", "prop", "ease", "at", "from", "to"});
    const std::string_view name = element.attribute("prop").value();
    const auto property =
        std::find_if(kProperties.begin(), kProperties.end(), [&](const auto& one) { return one.first == name; });
    if (property == kProperties.end()) return Fail(element, "unknown prop " + std::string(name));
    const Property what = property->second;

    Animation::Key key{.At = Number(element, "at", state.Time), .To = ReadValue(element, "to", what)};
    if (const auto ease = element.attribute("ease")) {
      const auto known = ParseEase(ease.value());
      if (!known) Fail(element, std::string("unknown ease ") + ease.value());
      key.How = known.value_or(Ease::kLinear);
    }
    // A key without a node gives an empty id, which is the first target: the node that has the
    // animation. The reference points into state.Tracks and holds until another track is added.
    Animation::Track& track = TrackOf(state, {Target(element.attribute("node").value()), what});
    if (element.attribute("from")) Insert(track, {.At = 0, .To = ReadValue(element, "from", what)});
    Insert(track, key);
  }

  // Fills as many of the four floats as the property needs and leaves the rest 0. A colour takes
  // all four, from 0 to 255; a scale is a single number here and is spread over both axes during
  // play.
  Animation::Value ReadValue(pugi::xml_node element, const char* name, Property what) {
    const std::string_view text = element.attribute(name).value();
    if (what == Property::kColor) {
      const auto color = Color::Parse(text);
      if (!color) Fail(element, std::string(name) + " is no colour: " + std::string(text));
      const Color c = color.value_or(Color());
      return {static_cast<float>(c.R), static_cast<float>(c.G), static_cast<float>(c.B), static_cast<float>(c.A)};
    }
    // Anything but "true" counts as hidden, a missing attribute included.
    if (what == Property::kShown) return {text == "true" ? 1.0f : 0.0f};
    if (text.empty()) Fail(element, std::string("no ") + name);
    return {Number(element, name, 0)};
  }

  // Keeps the keys sorted by time. A key goes behind others of the same time, so the one added
  // last decides the value from that moment on.
  static void Insert(Animation::Track& track, const Animation::Key& key) {
    const auto later = [](float at, const Animation::Key& other) { return at < other.At; };
    track.Keys.insert(std::upper_bound(track.Keys.begin(), track.Keys.end(), key.At, later), key);
  }

  // Finds the state's track for a channel and creates what is missing. Channels belong to the
  // whole animation, so two states that move the same property of the same node share one index.
  Animation::Track& TrackOf(Animation::State& state, Animation::Channel channel) {
    auto& channels = m_animation->Channels;
    const auto known = std::find_if(channels.begin(), channels.end(), [&](const auto& one) {
      return one.Target == channel.Target && one.What == channel.What;
    });
    // Worked out before push_back, which may invalidate the iterator; for a new channel it is the
    // index that the channel is about to get.
    const auto index = static_cast<std::size_t>(known - channels.begin());
    if (known == channels.end()) channels.push_back(channel);
    for (Animation::Track& track : state.Tracks) {
      if (track.Channel == index) return track;
    }
    return state.Tracks.emplace_back(Animation::Track{.Channel = index});
  }

  std::size_t Target(std::string_view id) { return IndexIn(m_animation->Targets, id); }
  std::size_t Handler(std::string_view name) { return IndexIn(m_animation->Handlers, name); }
  // Names are only appended, so an index once given out stays right.
  static std::size_t IndexIn(std::vector<std::string>& names, std::string_view name) {
    const auto known = std::find(names.begin(), names.end(), name);
    if (known != names.end()) return static_cast<std::size_t>(known - names.begin());
    names.emplace_back(name);
    return names.size() - 1;
  }

  const BlueprintFile& m_file;
  std::shared_ptr<Animation> m_animation = std::make_shared<Animation>();
  std::string m_errors;
};

}  // namespace

// The pointer leads into States and holds as long as that list is unchanged; nullptr means that no
// state has the name.
const Animation::State* Animation::Find(std::string_view name) const {
  for (const State& state : States) {
    if (state.Name == name) return &state;
  }
  return nullptr;
}

std::shared_ptr<const Animation> ParseAnimation(const BlueprintFile& file, const pugi::xml_node& element) {
  return AnimationReader(file).Read(element);
}

}  // namespace engine
