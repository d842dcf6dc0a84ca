#pragma once

#include "engine/controls/Label.h"
#include "engine/controls/Slider.h"
#include "shell/LoadingGauge.h"

namespace game {

// How far the download and the design data are. One outlives all scenes.
class LoadingGaugeCanvas : public engine::Component, public LoadingGauge {
 public:
  void Bind(engine::Binder& b) override;
  void Show() override { GetNode().Show(); }
  void Hide() override { GetNode().Hide(); }
  void SetValue(float value, const std::string& text) override;

 private:
  engine::Weak<engine::Gauge> TargetSlider;
  engine::Weak<engine::Label> TargetText;
};

}  // namespace game
