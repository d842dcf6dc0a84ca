#pragma once

#include "engine/Geometry.h"
#include "engine/Node.h"
#include "engine/Weak.h"

namespace engine {

// What one finger does. Each kind goes to the nearest node, from the touched one upwards, whose component takes it.
enum class Touch {
  kPress,
  kRelease,  // wherever the finger is by then; to the one that took the press
  kClick,    // released on the object that was pressed, and nobody took the movement for a drag
  kDragBegin,
  kDrag,
  kDragEnd,
  kDrop,  // to what lies under the finger when a drag ends
};

struct TouchEvent {
  Vec2 Position;       // in world units
  Vec2 Start;          // where the finger came down
  Vec2 Moved;          // since the last event
  Weak<Node> Pressed;  // what was touched first
  Weak<Node> Under;    // what is under the finger now
};

// A component that answers to the finger is a TouchTarget too.
class TouchTarget {
 public:
  virtual ~TouchTarget() = default;
  // A disabled button says no: the touch then goes on to what lies around it.
  virtual bool Takes(Touch touch) const = 0;
  virtual void OnTouch(Touch touch, const TouchEvent& event) = 0;
};

}  // namespace engine
