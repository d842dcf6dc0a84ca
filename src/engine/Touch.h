#pragma once

#include "engine/Geometry.h"
#include "engine/Node.h"
#include "engine/Weak.h"

namespace engine {

// What one finger does. Each kind goes to the nearest node, from the touched one upwards, whose component takes it.
enum class Touch {
  kPress,
  kRelease,  // goes to the node that took the press, wherever the finger is by then
  kClick,    // the finger was lifted from the node that it had pressed, and nobody took its movement for a drag
  kDragBegin,
  kDrag,
  kDragEnd,
  kDrop,  // goes to the node that lies under the finger when a drag ends
};

struct TouchEvent {
  Vec2 Position;       // in world units
  Vec2 Start;          // where the finger came down
  Weak<Node> Pressed;  // what was touched first
  Weak<Node> Under;    // what is under the finger now
};

// A component that answers to the finger is a TouchTarget too.
class TouchTarget {
 public:
  virtual ~TouchTarget() = default;
  // Whether the target wants this kind of touch. A disabled button answers no, and the touch goes on to the nodes
  // around it.
  virtual bool Takes(Touch touch) const = 0;
  virtual void OnTouch(Touch touch, const TouchEvent& event) = 0;
};

}  // namespace engine
