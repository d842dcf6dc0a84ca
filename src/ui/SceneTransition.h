#pragma once

#include "engine/Component.h"
#include "engine/Task.h"
#include "engine/Weak.h"
#include "engine/controls/Slider.h"

namespace game {

// Lies over everything while one scene gives way to the next.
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

  float m_duration = 0;  // 0: it covers nothing
  engine::Weak<engine::Gauge> m_gauge;
};

}  // namespace game
