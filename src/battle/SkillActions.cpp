/*
 * Carries out the frames of a running use: it shows the effect, hits, heals, launches projectiles,
 * summons, gives buffs and moves the owner. PlayFrame is the entry, called by Skill::Process, and
 * it ends by computing the next frame worth playing. Any new action tied to a frame must therefore
 * be known to NextBusyFrame too, or it would be skipped. The additional targets and the index of
 * the next hit action carry over between the effect frames of a use. Several steps draw random
 * numbers, so their order is part of the result.
 */
#include <algorithm>

#include "battle/BattleManager.h"
#include "battle/Buff.h"
#include "battle/Skill.h"
#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/GameConstantsData.h"
#include "gamedata/tables/SkillData.h"

namespace game::battle {
namespace {

using EventType = BattleLog::EventType;

enum SkillMoveType { kDash = 1, kJump = 2 };

// A number between the two corners, whichever is greater. Nothing is drawn when they are equal.
float DrawBetween(BattleRandomGenerator& random, float a, float b) {
  if (a == b) return a;
  // The corners come in either order, since facing left turns 20 and 60 into -20 and -60.
  return a < b ? random.Range(a, b) : random.Range(b, a);
}

}  // namespace

float Skill::HitCountRatio() const {
  // Four effect frames give each a quarter. The row's frames count, not the planned ones, so
  // frames merged by scaling do not raise the share of the rest.
  const std::size_t hits = LogicData.EffectFrame.size();
  return 1.0F / static_cast<float>(hits == 0 ? 1 : hits);
}

HitActionType Skill::NextHitActionType() const {
  const auto index = static_cast<std::size_t>(m_hitActionIndex);
  if (index >= LogicData.HitActions.size()) return HitActionType::None;
  return static_cast<HitActionType>(LogicData.HitActions[index]);
}

// The hit action that starts in this very frame. One whose start is no effect frame never comes, and blocks the others.
HitAction Skill::DueHitAction() const {
  const HitActionType type = NextHitActionType();
  const auto index = static_cast<std::size_t>(m_hitActionIndex);
  // The type is tested first: past the last hit action the index would reach beyond the lists,
  // which must run parallel to HitActions.
  if (type == HitActionType::None || m_timeline.HitActionStarts[index] != m_frameCount) return {};
  return {type, m_timeline.HitActionFrames[index], LogicData.HitActionRanges[index]};
}

// Does what belongs to one frame of a use, in this order.
void Skill::PlayFrame() {
  ShowEffect();
  TakeEffect();
  MoveOwner();
  m_nextBusyFrame = NextBusyFrame();
}

// The first coming frame in which PlayFrame may have something to do; at the latest the last of the use.
int Skill::NextBusyFrame() const {
  // While the owner moves, every frame is busy. With a move from 10 to 12, frame 10 leads to 11
  // and 11 to 12, so the last step is played as well.
  if (m_frameCount >= m_timeline.MoveStartFrame && m_frameCount < m_timeline.MoveEndFrame) return m_frameCount + 1;
  int next = m_timeline.TotalFrame;
  const auto consider = [&](int frame) {
    if (frame > m_frameCount) next = std::min(next, frame);
  };
  consider(ShowFrame());
  for (const int frame : m_timeline.EffectFrames) consider(frame);
  consider(m_timeline.MoveStartFrame);
  return next;
}

// The lower limit matters for a row that starts its effect at 0: the first frame played is 1, so 0
// would never match.
int Skill::ShowFrame() const { return std::max(m_timeline.SkillEffectStart, Kind() == SkillKind::Manual ? 2 : 1); }

void Skill::ShowEffect() {
  if (LogicData.SkillEffect == 0 || m_frameCount != ShowFrame()) return;
  BattleManager& manager = Owner.Manager;
  const int duration = LogicData.SkillEffectDuration;
  manager.Publish(EventType::CreateEffect, Owner, LogicData.SkillEffect, duration, Owner.FaceRight ? 1 : 0,
                  static_cast<int>(LogicData.SkillEffectType), MainTarget ? MainTarget->BattleID : 0);
  // With a duration of 0 no DestroyEffect event is planned.
  if (duration == 0) return;
  manager.AddDelayedBattleLog(duration, {.Type = EventType::DestroyEffect,
                                         .OwnerSide = Owner.Side,
                                         .OwnerID = Owner.BattleID,
                                         .Value1 = static_cast<double>(LogicData.SkillEffect)});
}

void Skill::TakeEffect() {
  const auto& frames = m_timeline.EffectFrames;
  const auto frame = std::find(frames.begin(), frames.end(), m_frameCount);
  if (frame == frames.end()) return;
  const auto index = static_cast<std::size_t>(frame - frames.begin());
  const bool isFirstHit = index == 0;

  if (LogicData.FixDirection) FixOwnerDirection = true;
  // Rage and additional targets belong to the use as a whole, so they are handled once, before the
  // first hit.
  if (isFirstHit) {
    IncreaseRage();
    ChooseAdditionalTargets();
  }
  if (index < LogicData.CameraShake.size() && LogicData.CameraShake[index] != 0) {
    Owner.Manager.Publish(EventType::ShakeCamera, Owner, LogicData.CameraShake[index]);
  }
  const HitAction hitAction = DueHitAction();
  if (LogicData.ObjType == ObjType::Projectile) {
    // Nothing is hit yet. The projectile carries the hit action along, and its Detonate deals the
    // hit and gives the buffs for different targets.
    ForEachTarget([&](BattleCharacter& target) {
      Owner.Manager.CreateProjectileCharacter(LogicData.SkillObj, *this, Owner, target, hitAction);
    });
  } else {
    HitTargets(isFirstHit, hitAction);
  }
  // Moved on only after all targets are served, so that each gets the same hit action in this
  // frame.
  if (hitAction.Type != HitActionType::None) ++m_hitActionIndex;
  // A summoning skill has already gone through HitTargets above; the summons come on top of that.
  if (LogicData.ObjType == ObjType::Summon) {
    for (int i = 0; i < LogicData.SummonCount; ++i) Summon();
  }
}

// With RangeUse only the main target is passed on from here, whatever TargetCount says.
bool Skill::HasSeveralTargets() const { return !LogicData.RangeUse && LogicData.TargetCount > 1; }

// The additional targets stay the same for all effect frames of a use.
void Skill::ChooseAdditionalTargets() {
  if (!HasSeveralTargets()) return;
  AdditionalTargets = Owner.Manager.GetAdditionalSkillTargets(Owner, MainTarget, LogicData.TargetClass,
                                                              LogicData.Target, LogicData.TargetCount, false);
}

template <class Act>
void Skill::ForEachTarget(Act act) {
  // MainTarget must be set. It always comes first, and HitTargets builds on that order.
  act(*MainTarget);
  if (!HasSeveralTargets()) return;
  for (BattleCharacter* target : AdditionalTargets) act(*target);
}

void Skill::HitTargets(bool isFirstHit, const HitAction& hitAction) {
  // The buffs for different targets are given once per use, not once per target or effect frame.
  bool appliesBuffs = isFirstHit;
  ForEachTarget([&](BattleCharacter& target) {
    if (LogicData.TargetClass == SkillType::FriendTargetSkill) {
      Owner.Manager.Heal(Owner, target, *this, isFirstHit);
    } else {
      Owner.Manager.Attack(Owner, target, *this, isFirstHit, hitAction);
    }
    // The order counts, since both draw random numbers: after the main target and before the others.
    if (appliesBuffs) ApplyDifferentTargetBuffs();
    appliesBuffs = false;
  });
}

void Skill::IncreaseRage() {
  // Manual skills earn no rage; they spend it.
  if (Kind() != SkillKind::Normal && Kind() != SkillKind::Active) return;
  const GameConstantsData& constants = Owner.Manager.Constants();
  const int rage = Kind() == SkillKind::Active ? constants.SkillAttackRage : constants.AttackRage;
  // A Rage stat of 0.5 raises a gain of 20 to 30.
  Owner.AddRage(ToInt((Owner.GetCurrentStatValue(StatType::Rage) + 1.0F) * static_cast<float>(rage)));
}

void Skill::Summon() {
  BattleManager& manager = Owner.Manager;
  const float scale = Owner.CharacterLogicData->Scale;
  const float sign = Owner.FaceRight ? 1.0F : -1.0F;
  // The x offset is drawn before the y offset, and swapping them would change the battle. With
  // scale 2, StartObjX 10 and StartObjX2 30, the summon appears 20 to 60 ahead of the owner.
  const float dx =
      DrawBetween(manager.Random, sign * (LogicData.StartObjX * scale), sign * (scale * LogicData.StartObjX2));
  const float dy = DrawBetween(manager.Random, scale * LogicData.StartObjY, scale * LogicData.StartObjY2);
  // The height starts from the summoner's x. It was a slip once; battles that were played depend on it.
  const Vector2 position{Owner.Position.x + dx, Owner.Position.x + dy};
  BattleCharacter* const summon = manager.CreateSummonedCharacter(Owner, LogicData.SkillObj, position,
                                                                  Owner.CharacterType, LogicData.SummonDuration);
  if (summon) summon->SetCurrentHPToMax();
}

void Skill::ApplyBuff(const BuffApplyingInfo& info, BattleCharacter& target) {
  auto buff = BuffFactory::Create(this, Owner, target, info.Buff, info.BuffFrame, info.BuffValue);
  // The factory may return no buff, and then the target stays as it is; otherwise the target takes
  // over ownership.
  if (buff) target.AddBuff(std::move(buff));
}

void Skill::ApplyCurrentTargetBuffTo(BattleCharacter& target) {
  for (const BuffApplyingInfo* info : m_currentTargetBuffs) ApplyBuff(*info, target);
}

void Skill::ApplyOppositeTargetBuffTo(BattleCharacter& target) {
  for (const BuffApplyingInfo* info : m_oppositeSideTargetBuffs) ApplyBuff(*info, target);
}

void Skill::ApplyDifferentTargetBuffs() {
  BattleManager& manager = Owner.Manager;
  for (const BuffApplyingInfo* info : m_differentTargetBuffs) {
    if (info->BuffTargetCount > 1) {
      for (BattleCharacter* target : manager.GetAdditionalSkillTargets(Owner, MainTarget, info->BuffTargetClass,
                                                                       info->BuffTarget, info->BuffTargetCount, true)) {
        ApplyBuff(*info, *target);
      }
      continue;
    }
    // The side follows from the buff's row alone. Unlike in FindSkillMainTarget, a seduction does
    // not swap it.
    const bool sameSide = info->BuffTargetClass == SkillType::FriendTargetSkill;
    // A rule without an answer and one that finds nobody both end as null, and the buff is
    // dropped.
    BattleCharacter* const target = manager.FindByRule(info->BuffTarget, Owner, sameSide).value_or(nullptr);
    if (target) ApplyBuff(*info, *target);
  }
}

void Skill::MoveOwner() {
  if (LogicData.SkillMoveType == kJump) {
    // A jump is done in a single frame, while the dash below is spread over the move frames, both
    // ends included.
    if (m_frameCount == m_timeline.MoveStartFrame && MainTarget) JumpBehindTarget();
  } else if (LogicData.SkillMoveType == kDash && LogicData.SkillMoveRange != 0) {
    if (m_frameCount == m_timeline.MoveStartFrame) StartDash();
    if (m_frameCount >= m_timeline.MoveStartFrame && m_frameCount <= m_timeline.MoveEndFrame) {
      Owner.Manager.Move(Owner, m_moveSkillVector);
    }
  }
}

void Skill::JumpBehindTarget() {
  const float range = static_cast<float>(LogicData.SkillMoveRange);
  // Behind means against the target's facing: at x 100, facing right, with range 20, the owner
  // lands at 80.
  const float x = MainTarget->FaceRight ? MainTarget->Position.x - range : MainTarget->Position.x + range;
  Owner.Manager.SetPosition(Owner, {x, MainTarget->Position.y});
}

void Skill::StartDash() {
  FixOwnerDirection = true;
  const float way = MainTarget->Position.x - Owner.Position.x;
  // At the same x the dash goes where the owner already looks.
  const bool toTheRight = way > 0 || (way == 0 && Owner.FaceRight);
  // Both ends count: frames 10 to 14 make 5 steps, so a range of 100 gives 20 per step. The test
  // below avoids a division by zero when the end lies just before the start.
  const int frames = m_timeline.MoveEndFrame - m_timeline.MoveStartFrame + 1;
  float step = static_cast<float>(LogicData.SkillMoveRange);
  if (frames != 0) step /= static_cast<float>(frames);
  m_moveSkillVector = (toTheRight ? kRight : kLeft) * step;
  Owner.FaceRight = m_moveSkillVector.x > 0;
}

}  // namespace game::battle
