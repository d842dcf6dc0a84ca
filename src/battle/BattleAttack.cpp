/*
 * Resolves the attacks and heals of a battle, from choosing who is affected to publishing the
 * result. Attack and Heal are the entries, and both branch on whether the skill covers an area. An
 * attack goes down through AttackTarget, Strike, RollStrike and RollDamage, and the answer that
 * comes back up decides whether reflection, the attacker's own healing and the push follow. The
 * steps share one random generator, so adding, dropping or moving a draw changes everything rolled
 * later. They also share the temporary stats, which passives lend before a roll and which are
 * cleared right after it.
 */
#include "battle/BattleManager.h"
#include "battle/Buff.h"
#include "battle/PassiveSkill.h"
#include "battle/Skill.h"
#include "gamedata/LogicDataManager.h"
#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/GameConstantsData.h"
#include "gamedata/tables/SkillData.h"

// Every random draw stands in a statement of its own: the order of the draws is part of the battle's result, and the
// order in which operands and arguments are evaluated is not.

namespace game::battle {
namespace {

using EventType = BattleLog::EventType;

// A hit ratio of 0.9 against an evasion of 1.2 gives -0.3, and the roll is then made against this
// value instead.
constexpr float kLowestHitChance = 0.05F;
// Caps the block ratio, so a defender with a ratio of 1.5 blocks no more often than one with 0.9.
constexpr float kHighestBlockChance = 0.9F;
// However large the defence, a tenth of the attack's strength gets past it.
constexpr float kLowestDefenceFactor = 0.1F;

// Fallback numbers for skills that bring no effects of their own. They are published as plain
// integers, so changing a value changes what the log carries.
enum HitEffect {
  kNone = 0,
  kCut = 4,
  kBlow = 5,
  kCutCritical = 41,
  kBlowCritical = 42,
  kCutRanged = 44,
  kCutRangedCritical = 45,
};

// Attack types other than Cut and Blow meet a defence of 0, which makes DefenceFactor return 1.
float DefenceAgainst(AttackType attack, const BattleCharacter& defender) {
  switch (attack) {
    case AttackType::Cut: return defender.GetCurrentStatValue(StatType::SlashDef);
    case AttackType::Blow: return defender.GetCurrentStatValue(StatType::BlowDef);
    default: return 0;
  }
}

// The factor that the defence leaves of an attack of this strength.
float DefenceFactor(float defence, float attack, float defenceConstant) {
  // Attack must not be 0; both callers check that the strength is above 0 first. Defence 200
  // against attack 100 with a constant of 4 gives a share of 0.0025 and a factor of 0.5. A
  // negative defence gives a factor above 1.
  const float share = 1.0F / attack / defenceConstant;
  return Larger(1.0F - defence * share, kLowestDefenceFactor);
}

// The character that takes half of the defender's damage, or nullptr.
BattleCharacter* ProtectorOf(const BattleCharacter& defender) {
  BattleCharacter* const protector = defender.Defender;
  // A defender that protects itself is ruled out because it would take both halves. When the
  // protector does not count, the defender takes the full damage.
  const bool counts = protector && protector != &defender && !protector->IsDead() && protector->Targetable();
  return counts ? protector : nullptr;
}

// Ignoring damage is checked before Marking, so a mark cannot bring ignored damage back. A Marking
// value of 0.5 turns 100 into 150.
int AfterImmunity(const BattleCharacter& defender, int damage) {
  if (defender.IgnoresDamage()) return 0;
  const Buff* const marking = defender.HasBuff(BuffType::Marking);
  return marking ? ToInt((marking->Value + 1.0F) * static_cast<float>(damage)) : damage;
}

// Decides only about the push. By the time it is asked, the damage of the hit has been dealt.
bool IsPushedBy(const HitAction& hitAction, const BattleCharacter& character) {
  return hitAction.Type != HitActionType::None && !character.HasBuff(BuffType::IgnoreHitActionAndDebuff) &&
         !character.HasBuff(BuffType::Invincible);
}

// The part of the battlefield that a skill with an area covers. Borders belong to it.
class Area {
 public:
  // The centre matters only to the circle; the boxes are measured from the position given to
  // SetBox.
  Area(const BattleCharacter& attacker, const BattleCharacter& target, const Skill& skill) : m_center(target.Position) {
    const float size = static_cast<float>(skill.LogicData.RangeValue);
    const Vector2 reach{static_cast<float>(skill.RangeX()), static_cast<float>(skill.RangeY())};
    switch (skill.LogicData.RangeType) {
      case RangeType::OwnerFrontBox:
        // The box is first laid around the attacker, then the side behind him is cut off at his
        // own x. At x = 100 with a reach of 30 and facing right, it covers 100 to 130 instead of
        // 70 to 130.
        SetBox(attacker.Position, reach);
        (attacker.FaceRight ? m_low : m_high).x = attacker.Position.x;
        break;
      case RangeType::OwnerCenterBox: SetBox(attacker.Position, reach); break;
      case RangeType::TargetCenterBox: SetBox(target.Position, {size, size}); break;
      case RangeType::TargetCircle: m_radius = size; break;
    }
  }

  bool Contains(Vector2 point) const {
    if (!m_isBox) return Distance(point, m_center) <= m_radius;
    return m_low.x <= point.x && point.x <= m_high.x && m_low.y <= point.y && point.y <= m_high.y;
  }

 private:
  // The reach is half of each side: a reach of 50 around x = 200 covers 150 to 250.
  void SetBox(Vector2 center, Vector2 reach) {
    m_isBox = true;
    m_low = center - reach;
    m_high = center + reach;
  }

  Vector2 m_center;
  float m_radius = -1;  // without a radius the area is empty
  bool m_isBox = false;
  Vector2 m_low;
  Vector2 m_high;
};

}  // namespace

const GameConstantsData& BattleManager::Constants() const {
  return m_data.GameConstantsDataStorage()->GameConstantsData();
}

// A spread of 0.1 gives a factor between 0.9 and 1.1. Each call takes one draw.
float BattleManager::RollLuck() {
  const float spread = Constants().DmgRandom;
  return Random.Range(1.0F - spread, spread + 1.0F);
}

void BattleManager::Attack(BattleCharacter& attacker, BattleCharacter& defender, Skill& skill, bool isFirstHit,
                           const HitAction& hitAction) {
  // Rage comes before the hit is rolled, so a miss or a block grants it too. In an area attack
  // only the main target gets it. A Rage stat of 0.5 with a HitRage of 20 adds 30.
  if (isFirstHit) {
    const float hitRage = static_cast<float>(Constants().HitRage);
    defender.AddRage(ToInt((defender.GetCurrentStatValue(StatType::Rage) + 1.0F) * hitRage));
  }
  if (skill.LogicData.RangeUse) return AttackArea(attacker, defender, skill, isFirstHit, hitAction);

  // A miss, a block or a defender already dead ends everything here, including the push. Hits
  // after the first can still push, but neither reflect nor heal.
  if (!AttackTarget(attacker, defender, skill, isFirstHit)) return;
  if (isFirstHit) {
    ReflectDamage(defender, attacker);
    HealByDamage(attacker, skill);
  }
  if (IsPushedBy(hitAction, defender) && !defender.IsBossType) defender.InjectHitActionState(attacker, hitAction);
}

void BattleManager::AttackArea(BattleCharacter& attacker, BattleCharacter& mainTarget, Skill& skill, bool isFirstHit,
                               const HitAction& hitAction) {
  // The list is made once, before the first hit. AttackTarget asks again whether each character is
  // dead, as earlier hits may have changed that.
  const AffectedCharacters affected = GetAffectCharacters(attacker, mainTarget, skill);
  bool anyHit = false;
  for (BattleCharacter* character : affected.Targets) {
    if (!AttackTarget(attacker, *character, skill, isFirstHit)) continue;
    anyHit = true;
    if (isFirstHit) ReflectDamage(*character, attacker);
    // A character that resists the push is passed over before the boss check below, so it does not
    // end the attack.
    if (!IsPushedBy(hitAction, *character)) continue;
    // A boss cannot be pushed, and an attack that tries ends with its first hit, whoever is hit.
    if (mainTarget.IsBossType) return;
    character->InjectHitActionState(attacker, hitAction);
  }
  if (!isFirstHit) return;
  // The others get their buffs even if every target was missed. The heal needs at least one hit
  // and comes once, however many were hit.
  for (BattleCharacter* other : affected.Others) skill.ApplyOppositeTargetBuffTo(*other);
  if (anyHit) HealByDamage(attacker, skill);
}

// Answers whether the defender was hit. Buffs on the target come before any roll, so they land on a miss as well.
bool BattleManager::AttackTarget(BattleCharacter& attacker, BattleCharacter& defender, Skill& skill, bool isFirstHit) {
  if (defender.IsDead()) return false;
  if (isFirstHit) skill.ApplyCurrentTargetBuffTo(defender);

  bool attackerHasTempStats = false;
  // The |= does not stop at the first true, so every passive is called. A plain || would skip
  // those after the first that lends stats.
  for (const auto& passive : attacker.PassiveSkills) attackerHasTempStats |= passive->OnAttack(defender);
  const bool isHit = Strike(attacker, defender, skill);
  // The loan covers the strike alone: ReflectDamage and HealByDamage run later and read the
  // attacker's stats without it.
  if (attackerHasTempStats) attacker.ClearTempStatValues();
  return isHit;
}

bool BattleManager::Strike(BattleCharacter& attacker, BattleCharacter& defender, const Skill& skill) {
  const SkillData& row = skill.LogicData;
  // The base is the attacker's stat that the skill names, and all damage scales from it. The check
  // below also keeps 0 out of the division in DefenceFactor.
  const float base = attacker.SkillBaseValue(row.BaseStatus);
  // This holds for not-a-number too. A skill that only pushes always hits.
  if (!(base > 0 && row.SkillDamage > 0)) return skill.NextHitActionType() != HitActionType::None;

  bool defenderHasTempStats = false;
  // Reached only by skills that deal damage, so a mere push does not trigger these passives.
  for (const auto& passive : defender.PassiveSkills) defenderHasTempStats |= passive->OnDamaged(row.AttType);
  const bool isHit = RollStrike(attacker, defender, skill, base);
  if (defenderHasTempStats) defender.ClearTempStatValues();
  return isHit;
}

// The draws come in the order hit, block, critical, luck, effect. A miss or a block skips the ones
// between it and the effect.
bool BattleManager::RollStrike(BattleCharacter& attacker, BattleCharacter& defender, const Skill& skill, float base) {
  BattleCharacter* const protector = ProtectorOf(defender);
  // A protector lends its defence, while evasion, block ratio and damage reductions stay those of
  // the defender.
  const float defence = DefenceAgainst(attacker.CharacterLogicData->AtkType, protector ? *protector : defender);
  const float hitChance =
      attacker.GetCurrentStatValue(StatType::HitRatio) - defender.GetCurrentStatValue(StatType::EvdRatio);
  const float hitRoll = Random.GenerateFloat();
  // Written as a negated less-than, so a roll equal to the chance misses.
  if (!(hitRoll < Larger(hitChance, kLowestHitChance))) {
    PublishHit(EventType::AttackMiss, attacker, defender, &skill, 0, 0);
    return false;
  }
  const float blockRoll = Random.GenerateFloat();
  if (blockRoll < Smaller(defender.GetCurrentStatValue(StatType::BlkRatio), kHighestBlockChance)) {
    PublishHit(EventType::AttackBlock, attacker, defender, &skill, 0, 0);
    return false;
  }
  bool isCritical = false;
  int damage = RollDamage(attacker, defender, skill, base, defence, protector != nullptr, isCritical);
  // Damage that comes to nothing counts as not hit, and nothing is published, though the critical
  // and luck draws are already spent.
  if (damage <= 0) return false;

  for (const auto& passive : attacker.PassiveSkills) {
    passive->OnAttackDamageAdjuster(defender, base, skill.LogicData, damage);
  }
  // Comes after the attacker's passives. If the result is 0, the hit is still published and still
  // counts. With a protector, the defender's buffs decide for both halves.
  damage = AfterImmunity(defender, damage);
  const EventType event = isCritical ? EventType::AttackCri : EventType::Attack;
  if (!protector) {
    // Here the boss's passives are told of the damage before HP falls, so their log entries
    // precede that of the hit.
    if (defender.IsBossType) ProcessOnDamageStackPassive(attacker, defender, damage);
    const int dealt = defender.Damage(damage);
    PublishHit(event, attacker, defender, &skill, damage, dealt);
    return true;
  }
  // With a protector the damage comes first and the bosses' passives after it.
  const int dealt = defender.Damage(damage);
  // Both halves are taken before either is published. The two calls of PublishHit may each draw an
  // effect, defender first.
  const int dealtToProtector = protector->Damage(damage);
  if (defender.IsBossType) ProcessOnDamageStackPassive(attacker, defender, damage);
  if (protector->IsBossType) ProcessOnDamageStackPassive(attacker, *protector, damage);
  PublishHit(event, attacker, defender, &skill, damage, dealt);
  PublishHit(event, attacker, *protector, &skill, damage, dealtToProtector);
  return true;
}

// Base 100 with a defence factor of 0.5, SkillDamage 1.5, critical damage 2, a hit count ratio of
// 0.5, luck 1 and reductions of 0.1 and 0.1 gives 100 * 0.5 * 1.5 * 2 * 0.5 * 0.8, about 60, or 30
// when shared.
int BattleManager::RollDamage(const BattleCharacter& attacker, const BattleCharacter& defender, const Skill& skill,
                              float base, float defence, bool isShared, bool& isCritical) {
  const bool isNear = skill.LogicData.AttType == 0;
  const float criticalRoll = Random.GenerateFloat();
  isCritical = criticalRoll < attacker.GetCurrentStatValue(StatType::CriPer);
  const float luck = RollLuck();

  float damage = base * DefenceFactor(defence, base, Constants().DefenseConstant);
  damage *= skill.LogicData.SkillDamage;
  if (isCritical) damage *= attacker.GetCurrentStatValue(StatType::CriDmg);
  damage *= skill.HitCountRatio();
  damage *= luck;
  const float reduction = 1.0F - defender.GetCurrentStatValue(StatType::DmgReduction);
  // The general and the near or far reduction are added, not multiplied: 0.3 and 0.2 leave 0.5. A
  // sum above 1 makes the damage negative, which RollStrike treats as no hit.
  damage *= reduction - defender.GetCurrentStatValue(isNear ? StatType::NearDmgReduction : StatType::FarDmgReduction);
  return ToInt(isShared ? damage * 0.5F : damage);
}

// The effect is drawn last, after the damage was taken.
void BattleManager::PublishHit(EventType type, const BattleCharacter& attacker, const BattleCharacter& defender,
                               const Skill* skill, int damage, int dealt) {
  const int effect = GetEffectType(attacker.CharacterLogicData->AtkType, skill, type == EventType::AttackCri);
  // HP is read here, so callers must deal the damage before they publish it.
  Publish(type, attacker, defender.BattleID, damage, defender.CurrentHP(), effect, dealt);
}

// Only luck is rolled, and no passive is called before the damage is dealt. The strength is that of the stat, whatever
// the hit did.
void BattleManager::ReflectDamage(BattleCharacter& reflector, BattleCharacter& attacker) {
  const float strength = reflector.GetCurrentStatValue(StatType::DmgReflect);
  // The negated comparison also stops not-a-number and keeps 0 out of the division in
  // DefenceFactor.
  if (!(strength > 0) || attacker.IsDead()) return;
  const float defence = DefenceAgainst(reflector.CharacterLogicData->AtkType, attacker);
  const float luck = RollLuck();
  float strike = strength * DefenceFactor(defence, strength, Constants().DefenseConstant);
  strike *= luck;
  // Only the general reduction counts here; the near and far ones are left out.
  strike *= 1.0F - attacker.GetCurrentStatValue(StatType::DmgReduction);

  const int damage = AfterImmunity(attacker, ToInt(strike));
  const int dealt = attacker.Damage(damage);
  if (attacker.IsBossType) ProcessOnDamageStackPassive(reflector, attacker, damage);
  // Without a skill the effect is the plain cut or blow, and no draw is spent on it.
  PublishHit(EventType::Attack, reflector, attacker, nullptr, damage, dealt);
}

void BattleManager::HealByDamage(BattleCharacter& attacker, const Skill& skill) {
  const float share = attacker.GetCurrentStatValue(StatType::DmgHeal);
  if (!(share > 0)) return;
  // The heal is a share of the base stat, not of the damage dealt: a base of 200 and a share of
  // 0.1 heal 20, critical or not.
  const float amount = attacker.SkillBaseValue(skill.LogicData.BaseStatus) * share;
  const float healed = attacker.Heal(amount);
  // Publishes both the amount asked for and the part that fitted under the greatest HP.
  Publish(EventType::Heal, attacker, attacker.BattleID, amount, attacker.CurrentHP(), 0, ToInt(healed));
}

void BattleManager::Heal(BattleCharacter& healer, BattleCharacter& defender, Skill& skill, bool isFirstHit) {
  if (!skill.LogicData.RangeUse) return HealTarget(healer, defender, skill, isFirstHit);
  const AffectedCharacters affected = GetAffectCharacters(healer, defender, skill);
  // Each target is healed, published and buffed in turn before the next one, and the others follow
  // after all of them.
  for (BattleCharacter* character : affected.Targets) HealTarget(healer, *character, skill, isFirstHit);
  if (!isFirstHit) return;
  for (BattleCharacter* other : affected.Others) skill.ApplyOppositeTargetBuffTo(*other);
}

void BattleManager::HealTarget(BattleCharacter& healer, BattleCharacter& target, Skill& skill, bool isFirstHit) {
  const float amount = healer.SkillBaseValue(skill.LogicData.BaseStatus) * skill.LogicData.SkillDamage;
  const float healed = target.Heal(amount);
  const int effect = GetEffectType(AttackType::Heal, &skill, false);
  Publish(EventType::Heal, healer, target.BattleID, amount, target.CurrentHP(), effect, ToInt(healed));
  // Buffs come after the heal, so on this target they cannot change the amount just healed.
  if (isFirstHit) skill.ApplyCurrentTargetBuffTo(target);
  // A target that is already dying cannot be healed any more, and dies now.
  if (target.CurrentHP() <= 0) target.NextState = CharacterState::Dead;
}

BattleManager::AffectedCharacters BattleManager::GetAffectCharacters(const BattleCharacter& attacker,
                                                                     const BattleCharacter& target,
                                                                     const Skill& skill) const {
  const Area area(attacker, target, skill);
  const SkillType targetClass = skill.LogicData.TargetClass;
  AffectedCharacters affected;
  affected.Targets.reserve(TotalCharacters.size());
  // The order of TotalCharacters becomes the order of the hits and so of their draws. The main
  // target has no special standing: outside the area it is not affected.
  for (BattleCharacter* character : TotalCharacters) {
    if (character->IsDead() || !character->Targetable() || character->State == CharacterState::RunAppear) continue;
    if (!area.Contains(character->Position)) continue;
    // Characters on the side that the skill is not meant for become Others. With any other target
    // class, everyone in the area is a target.
    const bool isOther = targetClass == SkillType::EnemyTargetSkill    ? character->IsOnSideOf(attacker)
                         : targetClass == SkillType::FriendTargetSkill ? !character->IsOnSideOf(attacker)
                                                                       : false;
    (isOther ? affected.Others : affected.Targets).push_back(character);
  }
  return affected;
}

int BattleManager::GetEffectType(AttackType atkType, const Skill* skill, bool isCritical) {
  if (skill && !skill->LogicData.HitEffect.empty()) {
    // The size is passed as the upper end, which relies on Range leaving that end out for
    // integers. The built-in effects below take no draw.
    const int place = Random.Range(0, static_cast<int>(skill->LogicData.HitEffect.size()));
    return skill->LogicData.HitEffect[static_cast<std::size_t>(place)];
  }
  if (atkType == AttackType::Heal) return HitEffect::kNone;
  if (!skill) return atkType == AttackType::Blow ? HitEffect::kBlow : HitEffect::kCut;
  if (atkType == AttackType::Blow) return isCritical ? HitEffect::kBlowCritical : HitEffect::kBlow;
  if (skill->LogicData.AttType == 0) return isCritical ? HitEffect::kCutCritical : HitEffect::kCut;
  return isCritical ? HitEffect::kCutRangedCritical : HitEffect::kCutRanged;
}

// Receives the damage before barriers or remaining HP limit it. An update is published for each
// such passive, whether or not its stack grew.
void BattleManager::ProcessOnDamageStackPassive(BattleCharacter& attacker, BattleCharacter& defender, int atkValue) {
  for (const auto& passive : defender.PassiveSkills) {
    if (!passive->IsOnDamageValuePassive()) continue;
    const PassiveSkill::DamageStack stack = passive->OnDamagedValue(atkValue);
    Publish(EventType::StackByTotalDamageUpdate, attacker, defender.BattleID, stack.NewStackCount,
            static_cast<double>(stack.CurrentTotalDamage));
  }
}

}  // namespace game::battle
