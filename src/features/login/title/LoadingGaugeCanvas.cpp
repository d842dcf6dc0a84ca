#include "features/login/title/LoadingGaugeCanvas.h"

#include <algorithm>

namespace game {
namespace {

const RegisterClass<LoadingGaugeCanvas> kClass;

constexpr float kSliderMinValue = 0.08F;

}  // namespace

void LoadingGaugeCanvas::Bind(Binder& b) { b("TargetSlider", TargetSlider)("TargetText", TargetText); }

void LoadingGaugeCanvas::SetValue(float value, const std::string& text) {
  TargetSlider->SetValue(std::clamp(value, kSliderMinValue, 1.0F));
  TargetText->SetText(text);
}

}  // namespace game
