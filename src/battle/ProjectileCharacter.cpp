/*
 * Moves a projectile towards its target one step per frame and lets the creating skill take effect
 * on arrival. It takes part in the battle as a character on its parent's side. The target's
 * position is read anew in each frame, so the flight follows it, while the speed and the hit
 * action are fixed at launch.
 */
#include "battle/ProjectileCharacter.h"

#include "battle/BattleManager.h"
#include "battle/Skill.h"
#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/SkillData.h"

namespace game::battle {

ProjectileCharacter::ProjectileCharacter(const CharacterData& row, Skill& creationSkill, BattleCharacter& parent,
                                         BattleCharacter& target, const HitAction& hitAction)
    : BattleCharacter(parent.Manager, row, parent.StatusLogicData),
      m_creationSkill(creationSkill),
      m_parent(parent),
      m_target(target),
      m_hitAction(hitAction) {
  Side = parent.Side;
  State = CharacterState::ProjectileMove;
  // The projectile flies as fast as its parent fights at this moment.
  Stats.Set(StatLayer::Base, StatType::MoveSpeed, parent.GetCurrentStatValue(StatType::AtkSpeed));
}

void ProjectileCharacter::Process() {
  // The height is scaled by the parent, not by the target.
  const float height = m_creationSkill.LogicData.EndObjY * m_parent.CharacterLogicData->Scale;
  const Vector2 aim{m_target.Position.x, m_target.Position.y + height};
  if (m_target.Position.x != Position.x) FaceRight = m_target.Position.x > Position.x;
  const float speed = PixelPerFrame();
  PrevPosition = Position;
  const Vector2 direction = Normalized(aim - Position);
  const float distance = Distance(aim, Position);
  // A distance of exactly one step, say 5 at speed 5, is flown in full; if the target stands
  // still, the next frame detonates. The shorter last step prevents overshooting.
  if (distance < speed) {
    Manager.Move(*this, direction * distance);
    Detonate();
  } else {
    Manager.Move(*this, direction * speed);
  }
}

// The skill's owner is among them.
std::vector<const BattleCharacter*> ProjectileCharacter::KnownCharacters() const {
  return {&m_parent, &m_target, &m_creationSkill.Owner};
}

void ProjectileCharacter::Detonate() {
  // Every projectile counts as a first hit, whichever effect frame launched it.
  constexpr bool kIsFirstHit = true;
  const SkillType targetClass = m_creationSkill.LogicData.TargetClass;
  if (targetClass == SkillType::EnemyTargetSkill) {
    Manager.Attack(m_parent, m_target, m_creationSkill, kIsFirstHit, m_hitAction);
  } else if (targetClass == SkillType::FriendTargetSkill) {
    Manager.Heal(m_parent, m_target, m_creationSkill, kIsFirstHit);
  }
  m_creationSkill.ApplyDifferentTargetBuffs();
  Manager.RemoveFromBattle(*this);
}

}  // namespace game::battle
