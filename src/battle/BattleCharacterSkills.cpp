#include <algorithm>

#include "battle/BattleCharacter.h"
#include "battle/BattleManager.h"
#include "battle/BattleSort.h"
#include "battle/Buff.h"
#include "battle/PassiveSkill.h"
#include "battle/Skill.h"
#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/SkillData.h"

namespace game::battle {

using UsableType = Skill::UsableType;

void BattleCharacter::Initialize() {
  BattleSort(SubSkills, [](const auto& a, const auto& b) { return b->LogicData.Priority - a->LogicData.Priority; });
  for (const auto& passive : PassiveSkills) {
    if (passive->WantsFrames()) m_framePassives.push_back(passive.get());
  }
}

void BattleCharacter::FindMainTarget() {
  const bool sameSide = HasBuff(BuffType::Seduction) != nullptr;
  const TargetType rule = CharacterLogicData->TargetType;
  if (rule == TargetType::Farthest) {
    MainTarget = Manager.FindFarthestTarget(*this, sameSide);
  } else if (rule >= TargetType::Attacker && rule <= TargetType::Healer) {
    const int job = static_cast<int>(rule) - static_cast<int>(TargetType::Attacker) + 1;
    MainTarget = Manager.FindJobType(*this, static_cast<JobType>(job), sameSide);
  } else {
    MainTarget = Manager.FindNearestTarget(*this, sameSide);
  }
}

void BattleCharacter::ForgetFriendAsTarget() {
  if (MainTarget && MainTarget->IsOnSideOf(*this)) MainTarget = nullptr;
}

// Chooses, once a frame, what to do: which skill to use, or to walk to its target, or to stand.
void BattleCharacter::CheckSkill() {
  for (PassiveSkill* passive : m_framePassives) passive->OnFrame();
  ++m_skillChecks;

  const bool isRunning = State == CharacterState::UseSkill;
  // A manual skill that is picked already comes by itself: a further tap is not recorded and so must change nothing.
  if (isRunning && (UsingManualSkill || !ActivateManualSkillAtThisFrame)) return;
  if (State == CharacterState::NearDead) return PickOwnerDeadSkill();

  const bool hasManualSkill = WantsManualSkill() && !IsManualSkillBlocked() && PickManualSkill();
  if (!hasManualSkill && (isRunning || Rest.LastsAt(m_skillChecks))) return;

  const bool hadPicked = PickedSkill != nullptr;
  const bool hasSkill = PickSubSkill(hasManualSkill);
  if (hasSkill && PickedSkill) {
    ConfirmPickedSkill();
  } else {
    ChangeState(CharacterState::Idle);
  }
  // A picked skill also says no when it has just lost its target, and then says yes in the next frame.
  if (!hasSkill && !hadPicked) BeginRest();
}

void BattleCharacter::BeginRest() {
  int endCheck = Rest::kUntilWoken;
  for (const auto& skill : SubSkills) endCheck = std::min(endCheck, skill->NextCheckWorthAsking());
  Rest.BeginUntil(endCheck);
}

void BattleCharacter::PickOwnerDeadSkill() {
  const auto isOwnerDead = [](const Skill& skill) {
    return skill.LogicData.InvokeCondition == InvokeCondition::OwnerDead;
  };
  if (PickedSkill && isOwnerDead(*PickedSkill)) return;
  for (const auto& skill : SubSkills) {
    if (!isOwnerDead(*skill) || skill->CanUse(false) != UsableType::CanUse || !skill->TryPick()) continue;
    PickedSkill = skill.get();
    return;
  }
}

bool BattleCharacter::WantsManualSkill() const {
  if (UsingManualSkill) return true;
  if (m_currentRage < MaxRage || !ManualSkill) return false;
  return Manager.UseManualSkillAuto || ActivateManualSkillAtThisFrame || Side == 2;
}

bool BattleCharacter::IsManualSkillBlocked() const {
  return Manager.IsAutoBattleManager || IsWeaponBreak || IsActiveManualSkillBlocked || HasBuff(BuffType::Seduction);
}

bool BattleCharacter::PickManualSkill() {
  ActivateManualSkillAtThisFrame = false;
  // Only successful picks of the left side are recorded, so that a failed one must leave no trace: a battle that is run
  // again from its record makes none of its draws.
  const bool isRecorded = Side == 1 && !UsingManualSkill;
  const auto randomBefore = Manager.Random;
  BattleCharacter* const targetBefore = ManualSkill->MainTarget;
  if (!ManualSkill->TryPick()) {
    if (isRecorded) {
      Manager.Random = randomBefore;
      ManualSkill->MainTarget = targetBefore;
    }
    return false;
  }
  if (isRecorded) Manager.AddManualSkillUsedFrame(BattleID);
  UsingManualSkill = true;
  PickedSkill = ManualSkill.get();
  return true;
}

// Every skill up to the one that is picked is asked, also when the manual skill is picked already: asking rolls dice.
// The first that could be used decides, even when it finds no target after all. Answers whether there is any skill.
bool BattleCharacter::PickSubSkill(bool hasManualSkill) {
  bool isFound = hasManualSkill;
  for (const auto& skill : SubSkills) {
    const UsableType usable = skill->CanUse(false);
    if (isFound || (usable != UsableType::NotInRange && usable != UsableType::CanUse)) continue;
    isFound = true;
    if (skill.get() == PickedSkill) break;
    if (skill->TryPick()) {
      PickedSkill = skill.get();
      break;
    }
  }
  return isFound;
}

void BattleCharacter::ConfirmPickedSkill() {
  const bool isManual = PickedSkill->Kind() == SkillKind::Manual;
  switch (PickedSkill->CanUse(true)) {
    case UsableType::NoTarget: ChangeState(CharacterState::Idle); break;
    case UsableType::NotInRange: ChangeState(CharacterState::Move); break;
    case UsableType::CanUse: ChangeState(CharacterState::UseSkill); break;
    case UsableType::Cooldown:
      // Its rage was taken away before it could start. With nobody left to walk to, that would never end.
      if (isManual && !Manager.HasLivingEnemy(*this)) ChangeState(CharacterState::Idle);
      break;
    default: break;
  }
  m_attackedBySomeone = false;
}

}  // namespace game::battle
