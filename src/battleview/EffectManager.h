#pragma once

#include <vector>

#include "battleview/EffectController.h"
#include "core/ObjectPool.h"
#include "core/OrderedMap.h"
#include "core/Row.h"
#include "core/Singleton.h"
#include "engine/animation/Animator.h"
#include "engine/look/Blueprint.h"

namespace game {

// All effects, in a pool for each type that grows to the most that were ever shown at once. A type without a blueprint
// has no effect, and nothing is shown.
class EffectManager : public TMonoSingleton<EffectManager> {
 public:
  ~EffectManager() override;

  Checked<EffectController> ShowEffect(EffectType type, engine::Vec2 world = {});
  // Hangs an effect on a node, at the node's place. Return() gives it back.
  Checked<EffectController> AttachEffect(EffectType type, engine::Node& parent);
  void Return(EffectController& effect, bool ignoreDestroyAnimation);

  // Ends the first running effect of the type. Effects that hang on a character are not reached.
  void TurnOffEffect(EffectType type);
  void TurnOffAllEffects();
  void PauseAll(bool paused);
  // Drops all effects, so that they are built anew after a change of the language.
  void ClearAllEffects();

 protected:
  void Initialize() override;

 private:
  struct Pool {
    engine::Weak<engine::Node> Node;  // holds all copies that do not hang on a character
    bool HasBlueprint = false;
    ObjectPool<engine::Weak<EffectController>> Copies;
  };
  Pool& PoolOf(EffectType type);
  Checked<EffectController> Pop(EffectType type);
  template <class Act>
  void ForEachActive(Act act) const;

  engine::Weak<engine::Node> m_node;
  OrderedMap<EffectType, Pool> m_effectPools;
  std::vector<engine::Weak<engine::Animator>> m_pausedAnimators;
};

inline EffectManager& Effects() { return *EffectManager::Instance(); }

}  // namespace game
