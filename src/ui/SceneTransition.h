#pragma once

#include "engine/Component.h"
#include "engine/Task.h"
#include "engine/Weak.h"
#include "engine/controls/Slider.h"

namespace game {

// Covers the screen during a scene change, and shows the progress in a gauge.
//
//   <image class="SceneTransition" tint="#000000" duration="0.5" gauge="m_gauge"> ... </image>
class SceneTransition : public engine::Component {
 public:
  void Read(engine::Attributes& in) override;

  engine::Task Cover();
  engine::Task Uncover();
  void SetProgressValue(float progress);

 private:
  engine::Task Fade(float from, float to);

  float m_duration = 0;  // of a fade, in seconds; 0 for no fade
  engine::Weak<engine::Gauge> m_gauge;
};

}  // namespace game
