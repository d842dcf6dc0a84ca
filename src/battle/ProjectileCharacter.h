#pragma once

#include "battle/BattleCharacter.h"

namespace game::battle {

// Flies to one target, wherever it goes, and hits or heals it on arrival.
class ProjectileCharacter : public BattleCharacter {
 public:
  // The caller sets the projectile's place, direction and battle id.
  ProjectileCharacter(const CharacterData& row, Skill& creationSkill, BattleCharacter& parent, BattleCharacter& target,
                      const HitAction& hitAction);

  void Process() override;
  bool IsProjectile() const override { return true; }
  std::vector<const BattleCharacter*> KnownCharacters() const override;
  const BattleCharacter& Parent() const { return m_parent; }
  const BattleCharacter& Target() const { return m_target; }

 private:
  void Detonate();

  Skill& m_creationSkill;
  BattleCharacter& m_parent;
  BattleCharacter& m_target;
  const HitAction m_hitAction;
};

}  // namespace game::battle
