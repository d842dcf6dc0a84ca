#include "battleview/EffectManager.h"

#include <string>

#include "engine/FrameLoop.h"

namespace game {

using engine::Animator;
using engine::Node;

void EffectManager::Initialize() { m_node = engine::Frames().Root().AddChild("EffectManager"); }

EffectManager::~EffectManager() {
  if (m_node) m_node->Destroy();
}

EffectManager::Pool& EffectManager::PoolOf(EffectType type) {
  if (Pool* known = m_effectPools.Find(type)) return *known;
  const std::string name(protocol::NameOf(type));
  Pool pool{m_node->AddChild(name), {}};
  if (engine::HasBlueprint(name)) pool.Blueprint = engine::AnyBlueprint::Load(name);
  return m_effectPools.Add(type, std::move(pool));
}

Checked<EffectController> EffectManager::Pop(EffectType type) {
  const Pool& pool = PoolOf(type);
  if (!pool.Blueprint) return nullptr;
  EffectController* effect = nullptr;
  if (const auto free = pool.Node->FirstInactiveChild()) {
    effect = free->Children().front()->Get<EffectController>().Get();
  } else {
    effect = &pool.Blueprint.Build(pool.Node->AddChild(pool.Node->Name())).Add<EffectController>(type);
  }
  Node& holder = effect->Holder();
  holder.SetRotation(0);
  holder.SetScale(1);
  effect->Begin();
  return effect;
}

Checked<EffectController> EffectManager::ShowEffect(EffectType type, engine::Vec2 world) {
  const auto effect = Pop(type);
  if (effect) effect->Holder().SetWorldPosition(world);
  return effect;
}

Checked<EffectController> EffectManager::AttachEffect(EffectType type, Node& parent) {
  const auto effect = Pop(type);
  if (!effect) return nullptr;
  effect->Holder().SetParent(parent);
  effect->Holder().SetOffset({});
  effect->DrawWithHolder(true);
  return effect;
}

void EffectManager::Return(EffectController& effect, bool ignoreDestroyAnimation) {
  if (ignoreDestroyAnimation) {
    effect.Disable();
  } else {
    effect.Destroy();
  }
  effect.Holder().SetParentInPlace(*PoolOf(effect.Type()).Node);
  effect.DrawWithHolder(false);
}

template <class Act>
void EffectManager::ForEachActive(Act act) const {
  for (const auto& [type, pool] : m_effectPools) {
    for (const auto& holder : pool.Node->Children()) {
      if (holder->IsActive()) act(*holder);
    }
  }
}

void EffectManager::TurnOffEffect(EffectType type) {
  for (const auto& holder : PoolOf(type).Node->Children()) {
    if (!holder->IsActive()) continue;
    const auto effect = holder->Children().front()->Get<EffectController>();
    if (!effect->IsDestroyed()) return effect->Destroy();
  }
}

void EffectManager::TurnOffAllEffects() {
  ForEachActive([](Node& holder) { holder.Hide(); });
  PauseAll(false);
}

void EffectManager::PauseAll(bool paused) {
  if (!paused) {
    for (const auto& animator : m_pausedAnimators) {
      if (animator) animator->SetSpeed(1);
    }
    return m_pausedAnimators.clear();
  }
  ForEachActive([this](const Node& holder) {
    for (Animator* animator : holder.GetAllBelow<Animator>()) {
      if (!animator->IsVisible()) continue;
      animator->SetSpeed(0);
      m_pausedAnimators.emplace_back(animator);
    }
  });
}

void EffectManager::ClearAllEffects() {
  for (const auto& [type, pool] : m_effectPools) pool.Node->DestroyChildren();
}

}  // namespace game
