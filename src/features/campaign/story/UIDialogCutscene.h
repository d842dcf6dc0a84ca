#pragma once

#include <string_view>

#include "ui/kit/Kit.h"

namespace game {

// The full-screen picture of a dialogue's cutscene, and the motion with which it appears.
class UIDialogCutscene : public Component {
 public:
  void Bind(Binder& b) override;
  // `type` has three digits. A 1 in the hundreds shakes; the tens say from where the picture moves in (1 left, 2 right,
  // 3 below, 4 above); a 1 in the units fades it in. Each of these takes `seconds`.
  void Play(std::string_view cutscene, int type, float seconds);

 private:
  struct Motion {
    int From = 0;
    bool Shakes = false;
    bool Fades = false;
    float Seconds = 0;
  };
  Vec2 StartPosition(int from) const;
  Task MoveIn(Motion motion);
  Task AppearInPlace(Motion motion);

  Weak<Image> m_cutScene;
  TaskHandle m_motion;
};

}  // namespace game
