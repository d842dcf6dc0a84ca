/*
 * Draws the loading progress as a gauge with a text.
 */
#include "features/login/title/LoadingGaugeCanvas.h"

#include <algorithm>

namespace game {
namespace {

const RegisterClass<LoadingGaugeCanvas> kClass;

// The gauge stays at or above this: 0 and 0.05 are both drawn as 0.08.
constexpr float kSliderMinValue = 0.08F;

}  // namespace

void LoadingGaugeCanvas::Bind(Binder& b) { b("m_targetSlider", m_targetSlider)("m_targetText", m_targetText); }

void LoadingGaugeCanvas::SetValue(float value, const std::string& text) {
  m_targetSlider->SetValue(std::clamp(value, kSliderMinValue, 1.0F));
  m_targetText->SetText(text);
}

}  // namespace game
