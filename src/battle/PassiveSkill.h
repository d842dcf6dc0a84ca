#pragma once

#include <cstdint>
#include <memory>

namespace game {
struct PassiveData;
struct SkillData;
}  // namespace game

namespace game::battle {

class BattleCharacter;
class Buff;

// A permanent effect of one character. The battle calls these hooks at fixed moments, each character's passives in
// their order; a passive answers those that it cares about.
class PassiveSkill {
 public:
  struct DamageStack {
    int NewStackCount = 0;
    std::int64_t CurrentTotalDamage = 0;
  };

  PassiveSkill(BattleCharacter& owner, const PassiveData& row);
  PassiveSkill(const PassiveSkill&) = delete;
  PassiveSkill& operator=(const PassiveSkill&) = delete;
  virtual ~PassiveSkill() = default;

  // True: the temporary stats of the attacker (OnAttack) or the defender (OnDamaged) are cleared after the hit.
  virtual bool OnAttack(BattleCharacter& /*defender*/) { return false; }
  virtual bool OnDamaged(int /*attType*/) { return false; }
  virtual void OnAttackDamageAdjuster(BattleCharacter& /*defender*/, float /*baseStatValue*/,
                                      const SkillData& /*usedSkill*/, int& /*damage*/) {}
  virtual bool IsOnDamageValuePassive() const { return false; }
  virtual DamageStack OnDamagedValue(int /*atkValue*/) { return {}; }
  virtual void OnKnockdownHitAction() {}
  // OnFrame is called at each skill check of the owner, and only for a passive that wants it.
  virtual bool WantsFrames() const { return false; }
  virtual void OnFrame();
  virtual void OnFirstFrame() {}
  virtual void On60Frame() {}
  virtual void OnAddBuff(const Buff& /*newBuff*/) {}
  virtual void OnBattleBegin() {}
  virtual void OnSomeoneDead(const BattleCharacter& /*deadCharacter*/) {}
  virtual void OnDead() {}

  BattleCharacter& Owner;
  const PassiveData& Data;

 private:
  int m_frame = 0;
  bool m_firstFramePassed = false;
};

// The class that the passive row's type names; a type without one gives a passive that does nothing.
std::unique_ptr<PassiveSkill> CreatePassiveSkill(BattleCharacter& owner, const PassiveData& row);

}  // namespace game::battle
