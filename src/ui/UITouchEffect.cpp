/*
 * Plays one effect, moved to wherever the finger was lifted in this frame.
 */
#include "ui/UITouchEffect.h"

#include "engine/Input.h"
#include "engine/look/Binder.h"
#include "engine/look/Blueprint.h"

namespace game {
namespace {

const engine::RegisterClass<UITouchEffect> kClass;

}  // namespace

void UITouchEffect::Bind(engine::Binder& b) { b("m_effect", m_effect); }

void UITouchEffect::OnUpdate(float) {
  const engine::Input& finger = engine::Input::Create();
  if (!finger.WasReleased()) return;
  m_effect->GetNode().SetWorldPosition(finger.Position());
  // Show() comes before Play(), because an animation returns to its default state when it is
  // shown.
  m_effect->Show();
  m_effect->Play("Action");
}

}  // namespace game
