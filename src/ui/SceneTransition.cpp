#include "ui/SceneTransition.h"

#include "engine/animation/Tween.h"
#include "engine/look/Attributes.h"
#include "engine/look/Blueprint.h"

namespace game {

const engine::RegisterClass<SceneTransition> kSceneTransition;

void SceneTransition::Read(engine::Attributes& in) { in("duration", m_duration).Link("gauge", m_gauge); }

engine::Task SceneTransition::Cover() { return Fade(0, 1); }
engine::Task SceneTransition::Uncover() { return Fade(1, 0); }

engine::Task SceneTransition::Fade(float from, float to) {
  if (m_duration <= 0) co_return;
  GetNode().SetAlpha(from);
  co_await engine::FadeTo(GetNode(), to, m_duration, engine::Ease::kLinear);
}

void SceneTransition::SetProgressValue(float progress) {
  if (m_gauge) m_gauge->SetValue(progress);
}

}  // namespace game
