#pragma once

#include <array>
#include <cstddef>
#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>
#include <utility>
#include <variant>

#include "engine/Color.h"
#include "engine/Geometry.h"
#include "engine/Node.h"
#include "engine/Weak.h"

namespace engine {

class Builder;

using EventSlot = std::variant<Listener<>*, Listener<bool>*, Listener<float>*, Listener<const std::string&>*>;

// The attributes of one blueprint element, those of its style included. A component reads its own in Read():
//
//   void Slider::Read(Attributes& in) {
//     in("min", m_min)("max", m_max)("value", m_value);
//     in("dir", m_direction, {{"h", Direction::kHorizontal}, {"v", Direction::kVertical}});
//     in.Link("handle", m_handle);         // Weak<Node>: the element with this id
//     in.Event("change", OnChange);        // Listener<float>: change="OnVolume"
//   }
//
// An absent attribute leaves its field alone. A malformed value, and an attribute that nobody reads, are errors.
class Attributes {
 public:
  explicit Attributes(Builder& builder) : m_builder(builder) {}

  Attributes& operator()(std::string_view name, bool& value);
  Attributes& operator()(std::string_view name, int& value);
  Attributes& operator()(std::string_view name, float& value);
  Attributes& operator()(std::string_view name, Vec2& value);  // "12 -4"; one number stands for both
  Attributes& operator()(std::string_view name, Rect& value);  // "left bottom right top"; one number stands for all
  Attributes& operator()(std::string_view name, Color& value);
  Attributes& operator()(std::string_view name, std::string& value);
  template <class Word>
  Attributes& operator()(std::string_view name, Word& value,
                         std::initializer_list<std::pair<std::string_view, Word>> words);

  // "top-left", "center", "bottom" and so on, as a share of a rectangle.
  Attributes& Corner(std::string_view name, Vec2& share);

  // Attributes that name something. CheckBlueprint() reports a name that does not exist; the running game does not ask,
  // and shows a tile or a stand-in text. An empty name is always accepted.
  Attributes& PictureName(std::string_view name, std::string& value);
  Attributes& TextKey(std::string_view name, std::string& value);
  // The same for any other kind of name. The error reads "unknown KIND VALUE".
  Attributes& Name(std::string_view name, std::string& value, std::string_view kind, bool (*exists)(std::string_view));

  // The attribute as it is written; empty, with no data(), when it is absent. The text lives as long as the blueprint.
  std::string_view Text(std::string_view name);
  bool Has(std::string_view name) const;

  template <class T>
  Attributes& Link(std::string_view name, Weak<T>& part);
  // The file names a handler of the class around it, with a constant if need be: click="OnClickTab 3".
  template <class... Args>
  Attributes& Event(std::string_view name, Listener<Args...>& listener);

  // Reports an error of this element, with file and line, together with all others.
  void Fail(std::string text);

 private:
  friend class Animator;

  std::size_t Numbers(std::string_view name, std::array<float, 4>& numbers);
  void FailValue(std::string_view name, std::string_view kind);
  void AddLink(std::string_view name, std::function<bool(Node&)> take);
  void AddEvent(std::string_view name, EventSlot slot);

  Builder& m_builder;
};

template <class Word>
Attributes& Attributes::operator()(std::string_view name, Word& value,
                                   std::initializer_list<std::pair<std::string_view, Word>> words) {
  const std::string_view given = Text(name);
  if (!given.data()) return *this;
  for (const auto& [word, meaning] : words) {
    if (word == given) {
      value = meaning;
      return *this;
    }
  }
  std::string known;
  for (const auto& [word, meaning] : words) known += (known.empty() ? "" : ", ") + std::string(word);
  Fail(std::string(name) + " is none of " + known);
  return *this;
}

template <class T>
Attributes& Attributes::Link(std::string_view name, Weak<T>& part) {
  AddLink(name, [&part](Node& node) {
    if constexpr (std::is_same_v<T, Node>) {
      part = node;
    } else {
      part = node.Get<T>().Get();
    }
    return static_cast<bool>(part);
  });
  return *this;
}

template <class... Args>
Attributes& Attributes::Event(std::string_view name, Listener<Args...>& listener) {
  AddEvent(name, &listener);
  return *this;
}

}  // namespace engine
