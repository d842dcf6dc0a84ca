#include "battleview/EffectController.h"

#include "engine/animation/Animator.h"

namespace game {

void EffectController::OnCreate() {
  const engine::SortKey* own = GetNode().Sorting();
  m_sorting = own ? *own : engine::SortKey{engine::Layer::kFrontCharacter, 0};
  DrawWithHolder(false);
}

// An animation that ends hides only the look, so the holder is hidden here.
void EffectController::OnHide() {
  if (!IsActive()) Disable();
}

void EffectController::Begin() {
  m_destroyed = false;
  Show();
  Holder().Show();
}

void EffectController::Destroy() {
  m_destroyed = true;
  const auto animator = GetNode().Get<engine::Animator>();
  if (!animator || !animator->Has("Destroy")) return Disable();
  animator->Play("Destroy");
}

void EffectController::DrawWithHolder(bool withHolder) {
  if (withHolder) return GetNode().ClearSorting();
  GetNode().SetSorting(m_sorting);
}

}  // namespace game
