#pragma once

#include <optional>
#include <string>

#include "engine/Geometry.h"
#include "engine/Node.h"
#include "engine/Weak.h"

namespace engine {

// Quick taps in one place. All of them mean the control on which the first one fell: whoever taps on like that has not
// seen yet that a popup or another screen has come under the finger. So what has come there is spared for a moment, and
// what is Deliberate as long as the row goes on.
class TapRow {
 public:
  // Takes each press of the finger. Returns false when it was meant for a control that lies there no more.
  bool Press(Node* pressed, Vec2 place);
  void Release();
  // The next press is meant for what it meets, however soon it follows.
  void End();
  // The row goes on as if it had begun on no control: only what is Deliberate, and what opens from now on, is spared.
  void ForgetStart();
  // What comes now is news: it is spared also when the row began on no control, and the control on which it began may
  // have another meaning, so it is known by its look alone.
  void ForgetControl();
  // As above, and what looks the same is news too.
  void ForgetLook();

 private:
  struct Start {
    Vec2 Place;
    bool HasControl = false;
    Weak<Component> Control;
    std::string Look;
  };
  bool MeansStart(const Component& control) const;
  bool IsSpared(Component& control, double lastTouch);

  std::optional<Start> m_start;
  Weak<Component> m_newcomer;  // what has come under the finger instead
  double m_newcomerSince = 0;  // when the last touch before it was, in real time
  double m_lastTouch = 0;
};

}  // namespace engine
