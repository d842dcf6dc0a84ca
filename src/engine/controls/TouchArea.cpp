/*
 * Passes the touches on a node to listeners set by code and to handlers named in a blueprint. Both
 * are kept in arrays indexed by the value of Touch, so each kind must stay below kKinds. Takes()
 * answers by which places are filled, and OnTouch() calls the code's listener before the
 * blueprint's handler.
 */
#include "engine/controls/TouchArea.h"

#include <string_view>
#include <utility>

#include "engine/Guard.h"
#include "engine/look/Blueprint.h"

namespace engine {
namespace {

// Clicks are not listed, so they reach only listeners set through On().
constexpr std::pair<std::string_view, Touch> kAttributes[] = {
    {"press", Touch::kPress}, {"release", Touch::kRelease},  {"drag-begin", Touch::kDragBegin},
    {"drag", Touch::kDrag},   {"drag-end", Touch::kDragEnd}, {"drop", Touch::kDrop}};

// The value is there only for its initializer, which registers the names at start-up.
const bool kRegistered = [] {
  for (const auto& [name, touch] : kAttributes) AddBlueprintTrait(name, MakeComponent<TouchArea>);
  AddBlueprintElement("touch", {MakeComponent<TouchArea>});
  return true;
}();

}  // namespace

void TouchArea::Read(Attributes& in) {
  for (const auto& [name, touch] : kAttributes) in.Event(name, m_handlers[static_cast<std::size_t>(touch)]);
}

bool TouchArea::Covers(Vec2 place) const { return GetNode().LocalRect().Contains(place); }

bool TouchArea::Takes(Touch touch) const {
  const auto takes = [this](Touch one) {
    const auto kind = static_cast<std::size_t>(one);
    return m_listeners[kind] || m_handlers[kind];
  };
  // A release goes to the node that took the press, so an area that handles only the release takes the press too.
  if (touch == Touch::kPress) return takes(touch) || takes(Touch::kRelease);
  // Likewise, an area that handles only the drag or its end takes the beginning too.
  if (touch == Touch::kDragBegin) return takes(touch) || takes(Touch::kDrag) || takes(Touch::kDragEnd);
  return takes(touch);
}

void TouchArea::OnTouch(Touch touch, const TouchEvent& event) {
  const auto kind = static_cast<std::size_t>(touch);
  Call(GetNode(), m_listeners[kind], event);
  Call(GetNode(), m_handlers[kind]);
}

void TouchArea::On(Touch touch, Listener<const TouchEvent&> listener) {
  m_listeners[static_cast<std::size_t>(touch)] = std::move(listener);
}

}  // namespace engine
