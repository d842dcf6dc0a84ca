#pragma once

#include "shell/LoadingGauge.h"
#include "ui/kit/Kit.h"

namespace game {

// How far the download and the design data are. One outlives all scenes.
class LoadingGaugeCanvas : public Component, public LoadingGauge {
 public:
  void Bind(Binder& b) override;
  void Show() override { GetNode().Show(); }
  void Hide() override { GetNode().Hide(); }
  void SetValue(float value, const std::string& text) override;

 private:
  Weak<Gauge> m_targetSlider;
  Weak<Label> m_targetText;
};

}  // namespace game
