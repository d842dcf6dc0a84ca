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
  // A press belongs to the row when it comes this soon after the last touch (seconds).
  static constexpr double kPause = 0.6;
  // For how many seconds news is spared. Then even the most patient thumb has its way.
  static constexpr double kNewsSpared = 1.2;

  // Takes each press of the finger. Returns false when it was meant for a control that lies there no more.
  bool Press(Node* pressed, Vec2 place);
  void Release();
  // The next press is meant for what it meets, however soon it follows.
  void End();
  // The player expects what comes now: it is spared only from a double tap, but for what is Deliberate and for what
  // opens later.
  void ForgetStart();
  // What comes now is news: it is spared for longer, also when the row began on no control. The control on which it
  // began may have another meaning now, so it is known by its look alone.
  void ForgetControl();
  // What comes now is another thing, even if it is the same control and looks the same.
  void ForgetLook();
  // Whether the last press followed a touch so soon, wherever both lay, that the player may not have looked.
  bool GoesOn() const { return m_goesOn; }
  // Whether the last touch is so long ago that no row can go on, or this many seconds.
  bool HasRested(double pause = kPause) const;

 private:
  struct Start {
    Vec2 Place;
    bool HasControl = false;
    Weak<Component> Control;
    std::string Look;
    bool IsNewsOpen = false;
    bool IsNextExpected = false;
  };
  bool MeansStart(const Component& control) const;
  bool IsSpared(Component& control, double lastTouch);

  std::optional<Start> m_start;
  bool m_goesOn = false;
  Weak<Component> m_newcomer;           // what has come under the finger instead
  double m_newcomerSince = 0;           // when the last touch before it was, in real time
  std::optional<double> m_sparedSince;  // the same for the first of several newcomers
  double m_lastTouch = 0;
};

}  // namespace engine
