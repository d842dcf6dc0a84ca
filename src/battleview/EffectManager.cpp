/*
 * Lends out copies of effects by type and takes them back. Each copy sits under a holder node, and
 * the holder's parent tells where it belongs: below the home node of its type, or on the node it
 * was attached to, until Return(). Pausing and turning off walk the homes, so they pass over
 * attached copies. Initialize() has to run before the first pool is made, as the homes hang on
 * m_node.
 */
#include "battleview/EffectManager.h"

#include <string>

#include "engine/FrameLoop.h"

namespace game {

using engine::Animator;
using engine::Node;

namespace {

using Copy = engine::Weak<EffectController>;

void Begin(const Copy& effect) {
  // Rotation and scale may remain from the holder's last use, so both are reset before the copy is
  // shown.
  effect->Holder().SetRotation(0);
  effect->Holder().SetScale(1);
  effect->Begin();
}

void DestroyWithHolder(const Copy& effect) {
  if (effect) effect->Holder().Destroy();
}

// A copy that has ended on a character is free only when the character returns it to `home`.
ObjectPool<Copy> CopiesOf(EffectType type, engine::Weak<Node> home) {
  const auto isParked = [home](const Copy& effect) {
    return effect && !effect->Holder().IsActive() && home == effect->Holder().Parent().Get();
  };
  const auto build = [type, home]() -> Copy {
    return engine::AnyBlueprint::Load(home->Name()).Build(home->AddChild(home->Name())).Add<EffectController>(type);
  };
  return {0, isParked, build, Begin, DestroyWithHolder};
}

}  // namespace

void EffectManager::Initialize() { m_node = engine::Frames().Root().AddChild("EffectManager"); }

EffectManager::~EffectManager() {
  if (m_node) m_node->Destroy();
}

EffectManager::Pool& EffectManager::PoolOf(EffectType type) {
  if (Pool* known = m_effectPools.Find(type)) return *known;
  const std::string name(protocol::NameOf(type));
  Node& home = m_node->AddChild(name);
  return m_effectPools.Add(type, Pool{home, engine::HasBlueprint(name), CopiesOf(type, home)});
}

Checked<EffectController> EffectManager::Pop(EffectType type) {
  Pool& pool = PoolOf(type);
  return pool.HasBlueprint ? pool.Copies.PopObject().Get() : nullptr;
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
    // A copy with a closing animation is still active when it moves home below, and becomes free
    // once its holder is hidden at the end.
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
    // A copy in its closing animation is still active, so it is passed over: with two copies
    // running, a second call ends the second one.
    if (!effect->IsDestroyed()) return effect->Destroy();
  }
}

void EffectManager::TurnOffAllEffects() {
  ForEachActive([](Node& holder) { holder.Hide(); });
  // Gives paused animators their speed back, since Begin() does not and a reused copy would stand
  // still.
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
  for (auto& [type, pool] : m_effectPools) pool.Copies.Clear();
}

}  // namespace game
