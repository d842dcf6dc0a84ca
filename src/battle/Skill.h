#pragma once

#include <vector>

#include "battle/BattleCharacter.h"
#include "gamedata/Enums.h"

namespace game {
struct BuffApplyingInfo;
struct SkillData;
}  // namespace game

namespace game::battle {

// One normal, active or manual skill of a character, and the use that is running.
class Skill {
 public:
  enum class UsableType { None, Cooldown, NoTarget, NotInRange, CanUse, NoHit, InvokeFail, AlreadyUsed };

  Skill(BattleCharacter& owner, const SkillData& row);

  const SkillData& LogicData;
  BattleCharacter& Owner;
  BattleCharacter* MainTarget = nullptr;
  std::vector<BattleCharacter*> AdditionalTargets;  // chosen at the first effect frame of a use
  bool FixOwnerDirection = false;                   // the owner does not turn
  bool ResetTargetAfterUse = false;                 // a seduction has come or gone

  SkillKind Kind() const;
  int Frame() const { return m_frameCount; }  // of the running use, or of one that was broken off; else 0
  int RangeX() const;
  int RangeY() const;
  bool IsInRange(const BattleCharacter& target) const;
  // How much faster than its row says the current use plays.
  float PlaySpeed() const;

  // --- Choosing (Skill.cpp)
  UsableType CanUse(bool passInvokeTest);
  // For a skill that is not picked and has just said no: before its owner's skill check of this number it would say no
  // again and roll nothing, unless something wakes the owner.
  int NextCheckWorthAsking() const;
  // Finds the target of a new use.
  bool TryPick();
  BattleCharacter* FindSkillMainTarget();
  // Forgets whom the skill aims at, and its owner a target on its own side.
  void ResetTargets();
  // One frame of a use; false when it has ended or did not start.
  bool Process();

  // --- Acting (SkillActions.cpp)
  float HitCountRatio() const;  // the share of one effect frame in the damage
  // The row's next hit action, whatever its frame.
  HitActionType NextHitActionType() const;
  void ApplyCurrentTargetBuffTo(BattleCharacter& target);
  void ApplyOppositeTargetBuffTo(BattleCharacter& target);
  void ApplyDifferentTargetBuffs();

 private:
  // The frames of the current use: the row's, or those scaled by the owner's attack speed at its start.
  struct Timeline {
    int TotalFrame = 0;
    int SkillEffectStart = 0;
    int MoveStartFrame = 0;
    int MoveEndFrame = 0;
    std::vector<int> EffectFrames;
    std::vector<int> HitActionStarts;
    std::vector<int> HitActionFrames;
  };

  // --- Skill.cpp
  bool IsReady() const { return Owner.SkillChecks() >= m_readyCheck; }
  void StartCooldown();
  UsableType TestInvokeCondition();
  bool RollsInvokeRate();
  bool IsInterrupted() const;
  bool Start();
  void PlanTimeline(float speed);
  void PlanHitActions(float speed);
  void Finish();

  // --- SkillActions.cpp
  void PlayFrame();
  int NextBusyFrame() const;
  int ShowFrame() const;
  void ShowEffect();
  void TakeEffect();
  void MoveOwner();
  void IncreaseRage();
  bool HasSeveralTargets() const;
  void ChooseAdditionalTargets();
  template <class Act>
  void ForEachTarget(Act act);
  void HitTargets(bool isFirstHit, const HitAction& hitAction);
  HitAction DueHitAction() const;
  void Summon();
  void JumpBehindTarget();
  void StartDash();
  void ApplyBuff(const BuffApplyingInfo& info, BattleCharacter& target);

  Timeline m_timeline;
  int m_frameCount = 0;
  int m_nextBusyFrame = 0;   // in the frames of a use before it nothing happens
  int m_readyCheck = 0;      // ready from its owner's skill check of this number on
  int m_hitActionIndex = 0;  // the next hit action of the row to inflict
  Vector2 m_moveSkillVector;
  bool m_used = false;                   // a failed roll counts as well
  bool m_invokeConditionPassed = false;  // the roll of a once-only skill

  // The row's buffs: for whom the skill hits, for the others in its area, for targets of their own.
  std::vector<const BuffApplyingInfo*> m_currentTargetBuffs;
  std::vector<const BuffApplyingInfo*> m_oppositeSideTargetBuffs;
  std::vector<const BuffApplyingInfo*> m_differentTargetBuffs;
};

}  // namespace game::battle
