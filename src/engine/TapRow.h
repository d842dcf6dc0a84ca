#pragma once

#include <optional>
#include <string>

#include "engine/Geometry.h"
#include "engine/Node.h"
#include "engine/Weak.h"

namespace engine {

// Quick taps in one place. All of them mean the control on which the first one fell: whoever taps on like that has not
// seen yet that a popup or another screen has come under the finger. So what has come there is spared for a moment.
class TapRow {
 public:
  // Takes each press of the finger. Returns false when it was meant for a control that lies there no more.
  bool Press(Node* pressed, Vec2 place);
  void Release();
  // The next press is meant for what it meets, however soon it follows.
  void End();

 private:
  struct Start {
    Weak<Component> Control;
    std::string Look;
    Vec2 Place;
  };
  bool MeansStart(const Component& control) const;

  std::optional<Start> m_start;      // empty while no press has met a control
  std::optional<double> m_replaced;  // when a press met something else in its place for the first time, in real time
  double m_lastTouch = 0;
};

}  // namespace engine
