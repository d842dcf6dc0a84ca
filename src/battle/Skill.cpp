/*
 * Decides when a skill may be used, finds its target and drives a use frame by frame. CanUse tests
 * cooldown, condition, target and range, TryPick aims a new use, and Process then advances it by
 * one frame per call until it returns false. Cooldowns are counted in the owner's skill checks,
 * but a use in its own frames, scaled by the attack speed at its start. Asking CanUse can draw
 * random numbers, so the number and order of the questions influence the battle, and
 * NextCheckWorthAsking has to agree with the conditions tested here.
 */
#include "battle/Skill.h"

#include <algorithm>
#include <cmath>

#include "battle/BattleManager.h"
#include "battle/Buff.h"
#include "battle/LeavesNothingOut.h"
#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/SkillData.h"

namespace game::battle {
namespace {

constexpr int kBlindRange = 30;

bool CanBeAimedAt(const BattleCharacter* character) {
  return character && !character->IsDead() && character->Targetable();
}

// Whether a skill with this condition rolls its dice even when it is not ready.
bool RollsDice(InvokeCondition condition) {
  return condition == InvokeCondition::Once || condition == InvokeCondition::Hit;
}

int Scaled(int frame, float speed) { return ToInt(static_cast<float>(frame) / speed); }

}  // namespace

Skill::Skill(BattleCharacter& owner, const SkillData& row)
    : LogicData(row), Owner(owner), m_readyCheck(row.StartCooldownFrame) {
  // The lists keep pointers into the row, which must outlive the skill. In a skill against
  // enemies, a friend buff without a target rule of its own goes to the opposite side's list; in a
  // skill for friends, such an enemy buff still goes to the current targets.
  for (const BuffApplyingInfo& info : row.BuffApplyingInfos) {
    const bool isForSkillTargets = info.BuffTarget == SkillTargetType::None;
    const bool isForItsClass = info.BuffTargetClass == row.TargetClass;
    const bool isForEnemies = info.BuffTargetClass == SkillType::EnemyTargetSkill;
    if (isForSkillTargets && (isForItsClass || isForEnemies)) {
      m_currentTargetBuffs.push_back(&info);
    } else if (isForSkillTargets) {
      m_oppositeSideTargetBuffs.push_back(&info);
    } else {
      m_differentTargetBuffs.push_back(&info);
    }
  }
}

SkillKind Skill::Kind() const { return LogicData.SkillKind; }

int Skill::RangeX() const {
  // Blindness comes first, so a range buff does nothing for a blind owner.
  if (Owner.IsBlind) return kBlindRange;
  const Buff* rangeUp = Owner.HasBuff(BuffType::RangeXUp);
  // A buff value of 0.5 turns a range of 200 into 300. RangeY knows no such buff.
  return rangeUp ? ToInt((rangeUp->Value + 1.0F) * static_cast<float>(LogicData.RangeX)) : LogicData.RangeX;
}

int Skill::RangeY() const { return Owner.IsBlind ? kBlindRange : LogicData.RangeY; }

// The area is a box around the owner, edges included, and not a circle.
bool Skill::IsInRange(const BattleCharacter& target) const {
  return std::abs(target.Position.x - Owner.Position.x) <= static_cast<float>(RangeX()) &&
         std::abs(target.Position.y - Owner.Position.y) <= static_cast<float>(RangeY());
}

float Skill::PlaySpeed() const {
  // A row of 60 frames played in 30 gives 2. Before the first use nothing is planned, and the
  // answer is 1.
  return m_timeline.TotalFrame > 0 ? Ratio(LogicData.TotalFrame, m_timeline.TotalFrame) : 1.0F;
}

// --- Choosing

Skill::UsableType Skill::CanUse(bool passInvokeTest) {
  if (Kind() != SkillKind::Normal && Owner.HasBuff(BuffType::Seduction)) return UsableType::InvokeFail;
  if (Kind() == SkillKind::Manual) {
    // For a manual skill CooldownFrame is the rage it needs; Start sets the rage back to 0.
    if (Owner.CurrentRage() < LogicData.CooldownFrame) return UsableType::Cooldown;
  } else {
    // Once and Hit skills go on although they are not ready, because their dice are rolled during
    // the cooldown too. Returning here for them would shift all later random draws.
    if (!IsReady() && !RollsDice(LogicData.InvokeCondition)) return UsableType::Cooldown;
    const UsableType invoked = passInvokeTest ? UsableType::CanUse : TestInvokeCondition();
    if (invoked != UsableType::CanUse) return invoked;
    if (!IsReady()) return UsableType::Cooldown;
    if (!passInvokeTest && LogicData.InvokeCondition == InvokeCondition::OwnerDead) return UsableType::CanUse;
  }
  // Target and range count only for the skill that the owner has picked. For others, CanUse just
  // means that they may be picked.
  if (Owner.PickedSkill != this) return UsableType::CanUse;
  const bool isForSelf = LogicData.Target == SkillTargetType::Self;
  if (!MainTarget || MainTarget->IsDead() || (!isForSelf && !MainTarget->Targetable())) {
    // Dropping the pick lets the owner choose again.
    Owner.PickedSkill = nullptr;
    return UsableType::NoTarget;
  }
  return IsInRange(*MainTarget) ? UsableType::CanUse : UsableType::NotInRange;
}

Skill::UsableType Skill::TestInvokeCondition() {
  const auto answer = [](bool passes) { return passes ? UsableType::CanUse : UsableType::InvokeFail; };
  switch (LogicData.InvokeCondition) {
    case InvokeCondition::OwnerLifeLow: {
      const float ratio = static_cast<float>(Owner.CurrentHP()) / Owner.GetMaxStatValue(StatType::HP);
      // With 50 of 200 HP the ratio is 25, which passes for an InvokeRate of 25 or more.
      return answer(ToInt(ratio * 100.0F) <= LogicData.InvokeRate);
    }
    case InvokeCondition::PartnerLifeLow: {
      int ratio = 0;
      const bool isFound = Owner.Manager.GetLowestLifeRatioCharacter(Owner, true, ratio) != nullptr;
      return answer(isFound && ratio <= LogicData.InvokeRate);
    }
    case InvokeCondition::Once:
      if (m_used) return UsableType::AlreadyUsed;
      // A passed roll is remembered, so that waiting for the cooldown does not roll again.
      if (!m_invokeConditionPassed) m_invokeConditionPassed = RollsInvokeRate();
      m_used = !m_invokeConditionPassed;  // after one failed roll the skill cannot be used in this battle any more
      return answer(m_invokeConditionPassed);
    case InvokeCondition::Hit:
      // Without a hit nothing is drawn.
      if (!Owner.AttackedBySomeone()) return UsableType::NoHit;
      return answer(RollsInvokeRate());
    case InvokeCondition::OwnerDead: return answer(Owner.State == CharacterState::NearDead);
    case InvokeCondition::Cooltime:
    case InvokeCondition::PartnerDead: break;
  }
  return UsableType::CanUse;
}

// With an InvokeRate of 30 the draws 0 to 29 pass.
bool Skill::RollsInvokeRate() { return Owner.Manager.Random.Range(0, 100) < LogicData.InvokeRate; }

int Skill::NextCheckWorthAsking() const {
  switch (LogicData.InvokeCondition) {
    case InvokeCondition::OwnerLifeLow:
    // If the skill is ready and still said no, its life condition failed, and waiting alone does
    // not change that.
    case InvokeCondition::PartnerLifeLow: return IsReady() ? Rest::kUntilWoken : m_readyCheck;
    case InvokeCondition::Once: return m_used ? Rest::kUntilWoken : m_readyCheck;
    // An owner under attack rolls at each check, so none may be skipped; otherwise a draw would be
    // missing.
    case InvokeCondition::Hit: return Owner.AttackedBySomeone() ? Owner.SkillChecks() + 1 : Rest::kUntilWoken;
    case InvokeCondition::OwnerDead: return Rest::kUntilWoken;
    case InvokeCondition::Cooltime:
    case InvokeCondition::PartnerDead: break;
  }
  return m_readyCheck;
}

bool Skill::TryPick() {
  const bool keepsTarget = Kind() == SkillKind::Manual && CanBeAimedAt(MainTarget);
  if (!keepsTarget) MainTarget = FindSkillMainTarget();
  if (!MainTarget) return false;
  // Process calls Start only at frame 0, so a count left by a broken-off use would skip it.
  m_frameCount = 0;
  return true;
}

// Looks for a target by the rule of the skill's row, then takes the one whom the owner fights, then the nearest.
BattleCharacter* Skill::FindSkillMainTarget() {
  if (LogicData.Target == SkillTargetType::Self) return &Owner;
  BattleManager& manager = Owner.Manager;
  const bool isSeduced = Owner.HasBuff(BuffType::Seduction) != nullptr;
  const bool isForFriends = LogicData.TargetClass == SkillType::FriendTargetSkill;
  // Seduction swaps the sides: an attack looks among the owner's friends, a friend skill among the
  // enemies.
  const bool sameSide = isForFriends != isSeduced;
  if (!isForFriends && CanBeAimedAt(Owner.TauntTarget)) return Owner.TauntTarget;

  // An empty result leaves the previous target in place, whereas a result that holds null clears
  // it.
  if (const auto found = manager.FindByRule(LogicData.Target, Owner, sameSide)) MainTarget = *found;
  if (CanBeAimedAt(MainTarget)) return MainTarget;

  const bool ownerHasTarget = !isForFriends && Owner.MainTarget && Owner.MainTarget->Targetable();
  // A seduced attacker without a target must not fall back on the one whom the owner fights, but
  // gets the nearest on its own side.
  const bool needsFriend = isSeduced && !MainTarget;
  if (ownerHasTarget && !needsFriend) return MainTarget = Owner.MainTarget;
  return MainTarget = manager.FindNearestTarget(Owner, sameSide);
}

void Skill::ResetTargets() {
  ResetTargetAfterUse = false;
  MainTarget = nullptr;
  Owner.ForgetFriendAsTarget();
}

// --- One use

void Skill::StartCooldown() { m_readyCheck = Owner.SkillChecks() + LogicData.CooldownFrame; }

bool Skill::Process() {
  // Renewed in every frame, even an interrupted one, so the cooldown runs from the last. With
  // CooldownFrame 100 and a last frame at check 250, the skill is ready at check 350.
  StartCooldown();
  if (IsInterrupted()) {
    m_frameCount = 0;
    FixOwnerDirection = false;
    Owner.UsingManualSkill = false;
    return false;
  }
  // Only a manual skill can be refused here; its count stays 0.
  if (m_frameCount == 0 && !Start()) return false;
  // Counting comes first, so the first frame played is 1 and a use of 30 frames ends in the 30th
  // call. Frames before m_nextBusyFrame are only counted.
  if (++m_frameCount >= m_nextBusyFrame || kLeavesNothingOut) PlayFrame();
  if (m_frameCount < m_timeline.TotalFrame) return true;
  Finish();
  return false;
}

bool Skill::IsInterrupted() const {
  // A broken weapon stops every kind of skill, the block only those that are not normal.
  return Owner.IsWeaponBreak || (Owner.IsActiveManualSkillBlocked && Kind() != SkillKind::Normal);
}

bool Skill::Start() {
  m_used = true;
  m_hitActionIndex = 0;
  m_nextBusyFrame = 1;
  if (Kind() == SkillKind::Manual) {
    BattleManager& manager = Owner.Manager;
    if (!manager.TryUseManualSkill(Owner)) return false;
    manager.Publish(BattleLog::EventType::UseManualSkill, Owner, Owner.CharacterLogicData->ID);
    Owner.SetRage(0);
  }
  PlanTimeline(Owner.GetCurrentStatValue(StatType::AtkSpeed));
  return true;
}

// The attack speed of this moment counts for the whole use, even if it changes meanwhile.
void Skill::PlanTimeline(float attackSpeed) {
  // A speed of 8 counts as 5. The lower limit keeps Scaled from dividing by zero.
  const float speed = Larger(Smaller(attackSpeed, 5.0F), 0.1F);
  m_timeline.TotalFrame = Scaled(LogicData.TotalFrame, speed);
  m_timeline.SkillEffectStart = Scaled(LogicData.SkillEffectStart, speed);
  m_timeline.MoveStartFrame = Scaled(LogicData.SkillMoveStartFrame, speed);
  m_timeline.MoveEndFrame = Scaled(LogicData.SkillMoveEndFrame, speed);
  m_timeline.EffectFrames.clear();
  for (const int rowFrame : LogicData.EffectFrame) {
    const int frame = Scaled(rowFrame, speed);
    const auto& known = m_timeline.EffectFrames;
    // Frames that fall together by scaling take effect once.
    const bool isNew = std::find(known.begin(), known.end(), frame) == known.end();
    if (isNew || speed == 1.0F) m_timeline.EffectFrames.push_back(frame);
  }
  PlanHitActions(speed);
}

void Skill::PlanHitActions(float speed) {
  auto& starts = m_timeline.HitActionStarts;
  auto& frames = m_timeline.HitActionFrames;
  starts = LogicData.HitActionStarts;
  frames = LogicData.HitActionFrames;
  if (speed == 1.0F) return;
  for (int& start : starts) start = Scaled(start, speed);
  // No hit action outlasts the start of the next one; the last keeps the duration of its row.
  for (std::size_t i = 0; i + 1 < frames.size(); ++i) {
    // At speed 2, starts 10 and 30 become 5 and 15. A first duration of 40 becomes 20 and is then
    // cut to the gap of 10. The starts must be at least as many as the durations.
    frames[i] = std::min(Scaled(frames[i], speed), starts[i + 1] - starts[i]);
  }
}

void Skill::Finish() {
  m_frameCount = 0;
  FixOwnerDirection = false;
  if (Kind() == SkillKind::Manual) {
    Owner.UsingManualSkill = false;
    MainTarget = nullptr;
  }
  // A change of seduction waits until here, because the effect frames of a running use still need
  // MainTarget.
  if (ResetTargetAfterUse) ResetTargets();
}

}  // namespace game::battle
