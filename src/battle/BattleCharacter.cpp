/*
 * Keeps one character's stats, HP, rage and state, and carries it through its turns. Process
 * drives a turn: buffs and a running hit action come first, then, unless the character is held,
 * targets, skills and movement. Damage and the end of a last skill only set NextState, while
 * ChangeState switches at once and tidies up what the old state left behind. Changes of HP, rage
 * and state end in Notify, which ends the character's rest and wakes its partners. MaxHP and the
 * walking speed are kept between reads and depend on stale flags being set when stats change.
 */
#include "battle/BattleCharacter.h"

#include <algorithm>

#include "battle/BattleManager.h"
#include "battle/Buff.h"
#include "battle/PassiveSkill.h"
#include "battle/Skill.h"
#include "gamedata/LogicDataManager.h"
#include "gamedata/Stats.h"
#include "gamedata/tables/BuffData.h"
#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/CharacterLevelData.h"
#include "gamedata/tables/CharacterStrengthenData.h"
#include "gamedata/tables/SkillData.h"
#include "gamedata/tables/StatusData.h"

namespace game::battle {
namespace {

// Relies on the order of the enumerators: a new hit state has to be declared between Knockback and
// Stun to count.
constexpr bool IsHitActionState(CharacterState state) {
  return state >= CharacterState::Knockback && state <= CharacterState::Stun;
}

// Whether the state stops the character from choosing targets, using skills and moving.
constexpr bool IsHeld(CharacterState state) { return IsHitActionState(state) && state != CharacterState::StandUp; }

// Layers come in pairs, one for flat amounts and one for rates. Callers name the flat one.
constexpr StatLayer LayerFor(StatLayer flat, bool isRate) { return isRate ? RateOf(flat) : flat; }

}  // namespace

std::optional<CharacterRows> CharacterRows::Find(const LogicDataManager& data, int characterId, int level, int grade) {
  const CharacterRows rows{
      .Character = data.CharacterDataStorage()->GetCharacterData(characterId).Get(),
      .Status = data.StatusDataStorage()->GetStatusData(characterId).Get(),
      .Level = data.CharacterLevelDataStorage()->GetCharacterLevelData(level).Get(),
      .Strengthen = data.CharacterStrengthenDataStorage()->GetCharacterStrengthenData(grade).Get(),
  };
  // All four rows or nothing: the constructor and FillBaseStats dereference them without asking
  // again.
  if (!rows.Character || !rows.Status || !rows.Level || !rows.Strengthen) return std::nullopt;
  return rows;
}

BattleCharacter::BattleCharacter(BattleManager& manager, const CharacterRows& rows, int level, int grade,
                                 game::CharacterType characterType, int side, int lineIndex)
    : Side(side),
      Level(level),
      Grade(grade),
      CharacterType(characterType),
      CharacterLogicData(rows.Character),
      StatusLogicData(rows.Status),
      Manager(manager),
      MaxRage(rows.Character->RageMax) {
  // The bonuses read Side, CharacterType, CharacterLogicData and Manager, so these must be
  // initialised before the body runs.
  FillBaseStats(rows);
  FillBonusStats(lineIndex);
}

// Fills no stat layers. Only the address of the row is kept, so the row must outlive the
// character.
BattleCharacter::BattleCharacter(BattleManager& manager, const CharacterData& row, const StatusData* status)
    : CharacterLogicData(&row), StatusLogicData(status), Manager(manager) {}

BattleCharacter::~BattleCharacter() = default;

// --- Stats

void BattleCharacter::FillBaseStats(const CharacterRows& rows) {
  Stats.Clear(StatLayer::Base);
  for (const StatInfo& info : kStats) {
    Stats.Set(StatLayer::Base, info.Stat,
              LogicDataManager::GetCharacterBaseStat(info.Stat, *rows.Status, *rows.Level, *rows.Strengthen));
  }
}

void BattleCharacter::FillBonusStats(int lineIndex) {
  const SideBonuses& bonuses = Manager.BonusesOf(Side);
  const BattleServices& services = Manager.Services();
  // Encyclopedia, facility and dungeon bonuses are for players only, the last of them only on side
  // 1 in an instance stage. Synergy below goes by side alone, whatever the character type.
  if (CharacterType == game::CharacterType::Player) {
    SetStats(StatLayer::Encyclopedia, bonuses.Encyclopedia);
    SetStats(StatLayer::Facility, services.FacilityBuffs(bonuses.Facilities, CharacterLogicData->Job));
    if (Side == 1 && services.StageType() == StageType::kInstance) {
      SetStats(StatLayer::InstanceDungeon, services.DungeonItemBuffs(*CharacterLogicData, LineOfSlot(lineIndex)));
    }
  }
  if (Side != 0) SetSynergyStats(bonuses.Synergy);
}

// A later amount for the same stat takes the place of the earlier one.
void BattleCharacter::SetStats(StatLayer layer, const BuffAmounts& amounts) {
  for (const auto& [buffId, amount] : amounts) {
    // An id without a row is skipped. A ValueAlgorithm other than 0 sends the amount to the rate
    // layer.
    const auto row = Manager.Data().BuffDataStorage()->GetBuffData(buffId);
    if (row) Stats.Set(LayerFor(layer, row->ValueAlgorithm != 0), row->StatType, amount);
  }
}

void BattleCharacter::SetSynergyStats(const BuffAmounts& amounts) {
  for (const auto& [buffId, amount] : amounts) {
    const auto row = Manager.Data().BuffDataStorage()->GetBuffData(buffId);
    if (!row) continue;
    const StatLayer layer = LayerFor(StatLayer::Synergy, row->ValueAlgorithm != 0);
    // One buff fills both defences here; through SetStats it would only reach the single stat
    // named in its row.
    if (row->Buff == BuffType::StatUpBothDef) {
      Stats.Set(layer, StatType::BlowDef, amount);
      Stats.Set(layer, StatType::SlashDef, amount);
    } else {
      Stats.Set(layer, row->StatType, amount);
    }
  }
}

// Values of MaxHP and PixelPerFrame that were read before stay until a stat is added or removed the next time.
void BattleCharacter::EquipItem(const BuffAmounts& itemBuffs) {
  for (const auto& [buffId, amount] : itemBuffs) {
    const auto row = Manager.Data().BuffDataStorage()->GetBuffData(buffId);
    // Added instead of set, so the amounts of several items for one stat pile up.
    if (row) Stats.Add(LayerFor(StatLayer::Equipment, row->ValueAlgorithm != 0), row->StatType, amount);
  }
}

void BattleCharacter::AddStat(StatLayer layer, StatType stat, float value, bool isRate) {
  MarkStatsStale(stat);
  Stats.Add(LayerFor(layer, isRate), stat, value);
}

// Takes back what AddStat gave, so layer, value and isRate must be the same as in that call.
void BattleCharacter::RemoveStat(StatLayer layer, StatType stat, float value, bool isRate) {
  MarkStatsStale(stat);
  Stats.Remove(LayerFor(layer, isRate), stat, value);
}

void BattleCharacter::MarkStatsStale(StatType stat) {
  Wake();
  // Set for every stat, whichever it is, while the walking speed is refreshed only for MoveSpeed.
  m_needUpdateMaxHP = true;
  if (stat == StatType::MoveSpeed) m_needUpdatePixelPerFrame = true;
}

// Marks nothing stale: a greatest HP that was lent for one hit and read during it stays for a while.
void BattleCharacter::ClearTempStatValues() {
  Stats.Clear(StatLayer::Temp);
  Stats.Clear(StatLayer::TempRate);
}

// An unknown number gives 0. Strike then treats the skill as one without damage, and HealTarget
// heals nothing.
float BattleCharacter::SkillBaseValue(int baseStatus) {
  switch (baseStatus) {
    case 0: return GetCurrentStatValue(StatType::Atk);
    case 1: return GetCurrentStatValue(StatType::BlowDef);
    case 2: return GetCurrentStatValue(StatType::SlashDef);
    case 3: return static_cast<float>(MaxHP());
    default: return 0;
  }
}

float BattleCharacter::PixelPerFrame() {
  if (m_needUpdatePixelPerFrame) {
    // The stat is a factor on the row's speed: 4 with a stat of 1.25 gives 5 per frame.
    m_pixelPerFrame = CharacterLogicData->MoveSpeed * GetCurrentStatValue(StatType::MoveSpeed);
    m_needUpdatePixelPerFrame = false;
  }
  return m_pixelPerFrame;
}

// --- HP and rage

void BattleCharacter::SetCurrentHP(int hp) {
  m_currentHP = hp;
  Notify();
}

void BattleCharacter::SetCurrentHPToRatio(float hpRatio, float rageRatio) {
  SetCurrentHP(ToInt(static_cast<float>(MaxHP()) * hpRatio));
  SetRage(ToInt(static_cast<float>(MaxRage) * rageRatio));
}

void BattleCharacter::UpdateNewHP(float hpRatio) {
  // Forces a fresh MaxHP before the ratio is applied. If it has grown from 1000 to 1200, a ratio
  // of 0.5 gives 600, not 500.
  m_needUpdateMaxHP = true;
  SetCurrentHP(ToInt(static_cast<float>(MaxHP()) * hpRatio));
}

void BattleCharacter::SetRage(int value) {
  m_currentRage = value;
  Notify();
}

void BattleCharacter::AddRage(int value) {
  const int rage = m_currentRage + value;
  // Keeps rage between 0 and MaxRage: 90 plus 20 with a limit of 100 gives 100. SetRage itself has
  // no such limit.
  SetRage(rage > MaxRage ? MaxRage : rage < 0 ? 0 : rage);
}

// Returns the part that fitted: at 950 of 1000 HP, a heal of 80 has an excess of 30 and returns
// 50. The dead and the nearly dead get nothing.
float BattleCharacter::Heal(float value) {
  if (State == CharacterState::Dead || State == CharacterState::NearDead) return 0;
  m_currentHP += ToInt(value);
  // Compared first: a hero of the idle battle can be so far below 0 that the difference wraps around.
  const int excess = m_currentHP > MaxHP() ? m_currentHP - MaxHP() : 0;
  m_currentHP -= excess;
  Notify();
  return value - static_cast<float>(excess);
}

// Returns the damage taken by barriers and HP together. With 100 HP and a barrier of 30, a hit of
// 50 costs the barrier 30 and leaves 80 HP, and 50 is returned.
int BattleCharacter::Damage(int atkValue) {
  if (!Targetable()) return 0;
  m_attackedBySomeone = true;
  int taken = 0;
  if (CurrentBarrier >= 1) {
    taken = DamageBarriers(atkValue);
    atkValue = std::max(atkValue - taken, 0);  // reflected damage can be negative, and no barrier lets it heal
  }
  m_currentHP -= atkValue;
  taken += atkValue;
  Notify();
  if (m_currentHP >= 1) return taken;
  // A boss does not die here. Its greatest HP is added to what is left, so the overshoot carries
  // over: -30 with 1000 becomes 970.
  if (IsBossType) {
    SetCurrentHP(m_currentHP + MaxHP());
    return taken;
  }
  // Only announces the death. HP stays at 0 or below, and the overshoot is taken out of the
  // answer: 20 HP hit for 50 ends at -30 and returns 20.
  NextState = CharacterState::Dead;
  return std::max(taken + m_currentHP, 0);
}

// Barriers are used up in the order in which they came; one that waits behind a stronger one stays whole. Returns the
// damage that they took.
int BattleCharacter::DamageBarriers(int atkValue) {
  // A total left over after the last barrier buff has gone is dropped; otherwise it would send
  // later hits through here again.
  if (!HasAnyBuff(BuffType::Barrier)) CurrentBarrier = 0;
  WakeBuffs();
  int taken = 0;
  for (Buff* barrier : m_buffs) {
    if (barrier->Type != BuffType::Barrier || !barrier->IsActivated) continue;
    const int left = ToInt(barrier->GetCurrentValue());
    // Barriers of 30 and 50 against a hit of 60 give 30 each, so the first is used up and the
    // second keeps 20.
    const int part = std::min(left, atkValue - taken);
    CurrentBarrier -= part;
    barrier->SetCurrentValue(static_cast<float>(left - part));
    taken += part;
    // An exact comparison is enough, because no part is larger than what remains of the damage.
    if (taken == atkValue) break;
  }
  return taken;
}

// --- State

bool BattleCharacter::Targetable() const {
  return State != CharacterState::BattleOut && State != CharacterState::NearDead && CharacterLogicData->Targetable;
}

bool BattleCharacter::HasSkillOn(InvokeCondition condition) const {
  return std::any_of(SubSkills.begin(), SubSkills.end(),
                     [condition](const auto& skill) { return skill->LogicData.InvokeCondition == condition; });
}

// Pointers are gathered as they stand, so the list can hold nullptr and the same character more
// than once.
std::vector<const BattleCharacter*> BattleCharacter::KnownCharacters() const {
  std::vector<const BattleCharacter*> known{MainTarget, TauntTarget, Defender};
  const auto addTargets = [&known](const Skill& skill) {
    known.push_back(skill.MainTarget);
    known.insert(known.end(), skill.AdditionalTargets.begin(), skill.AdditionalTargets.end());
  };
  if (ManualSkill) addTargets(*ManualSkill);
  for (const auto& skill : SubSkills) addTargets(*skill);
  for (const BuffStack& stack : m_buffStacks) {
    for (const auto& buff : stack.Buffs) known.push_back(buff->KnownCaster());
  }
  return known;
}

void BattleCharacter::Notify() {
  Wake();
  // The callback is optional and runs after the waking.
  if (UpdateCharacterStatusButton) UpdateCharacterStatusButton();
}

// Called when something about the character has changed for which a skill may wait, its own or a partner's.
void BattleCharacter::Wake() {
  Rest.End();
  Manager.WakePartnersOf(*this);
}

void BattleCharacter::ChangeState(CharacterState newState) {
  if (newState == State) return;
  // From NearDead the only way leads to Dead, so a push or a return to Idle cannot save the
  // character.
  if (State == CharacterState::NearDead && newState != CharacterState::Dead) return;

  // Remembered first, because a change to Idle clears PickedSkill while its targets may still have
  // to be reset below.
  Skill* const picked = PickedSkill;
  m_currentLevitateValue = 0;
  if (newState == CharacterState::Idle) PickedSkill = nullptr;
  // State is still the old one here, so this runs on leaving a hit state, when the skill that was
  // interrupted is given up.
  if (IsHitActionState(State)) {
    UsingManualSkill = false;
    if (picked && (picked->ResetTargetAfterUse || picked->Kind() == SkillKind::Manual)) picked->ResetTargets();
  }
  State = newState;
  // Drops a running hit action; otherwise InjectionProcess would go on and end by switching the
  // character back to Idle.
  if (newState == CharacterState::BattleOut) {
    m_remainInjectionFrame = 0;
    m_currentHitActionType = HitActionType::None;
  }
  if (newState == CharacterState::Knockdown) {
    for (const auto& passive : PassiveSkills) passive->OnKnockdownHitAction();
  }
  Notify();
}

// A BattleOut buff outranks everything else. A character that is standing up is left to finish,
// and frames still to wait lead to StandUp instead of Idle.
void BattleCharacter::ReCalculateCurrentState() {
  if (HasAnyBuff(BuffType::BattleOut)) return ChangeState(CharacterState::BattleOut);
  if (State == CharacterState::StandUp) return;
  ChangeState(ProcessPauseRemainCount > 0 ? CharacterState::StandUp : CharacterState::Idle);
}

void BattleCharacter::Process() {
  // Comes before the check for Enter, so characters run in while all others stand still.
  if (State == CharacterState::RunAppear) return RunIn();
  if (Manager.State == BattleManagerState::Enter) return;
  if (State == CharacterState::Dead) {
    // Compared for equality, so the removal is asked for once, on that very frame.
    if (++m_afterDeadFrame == kCompletelyDeadFrame) Manager.RemoveFromBattle(*this);
    return;
  }
  // Buffs and the hit action go on while the character is held; only what follows the next check
  // stops.
  CheckBuff();
  if (m_currentHitActionType != HitActionType::None) InjectionProcess();
  if (IsHeld(State)) return;
  if (State == CharacterState::StandUp) {
    // Counts the frames that InjectionProcess set after a knockdown. The turn in which the count
    // ends is still spent standing up.
    if (--ProcessPauseRemainCount <= 0) ChangeState(CharacterState::Idle);
    return;
  }
  // A target is kept as long as it is still there and its row allows targeting; only then is a new
  // one sought.
  if (!MainTarget || MainTarget->IsGone() || !MainTarget->CharacterLogicData->Targetable) FindMainTarget();
  CheckSkill();
  UpdateLookAt();
  const auto useSkill = [this] { return PickedSkill && PickedSkill->Process(); };
  // The state is read only now because CheckSkill may have changed it. A nearly dead character
  // lives on until its picked skill is finished, and dies at once without one.
  if (State == CharacterState::NearDead) {
    if (!useSkill()) NextState = CharacterState::Dead;
  } else if (State == CharacterState::UseSkill) {
    if (!useSkill()) ChangeState(CharacterState::Idle);
  } else if (State == CharacterState::Move) {
    Chase();
  }
}

// --- Hit actions

void BattleCharacter::InjectHitActionState(const BattleCharacter& attacker, const HitAction& action) {
  // An action of the type already running is ignored and does not restart it. Another type takes
  // its place.
  if (action.Type == HitActionType::None || action.Type == m_currentHitActionType) return;
  m_hitActionDestVector = attacker.Position;
  m_currentHitActionType = action.Type;
  m_remainInjectionFrame = action.Frame;
  ProcessPauseRemainCount = 0;
  m_currentLevitateValue = 0;
  // An action of 0 frames counts as 1, so the range is not divided by 0.
  const int duration = action.Frame == 0 ? 1 : action.Frame;
  m_rangePerFrame = 0;
  if (action.Range != 0) {
    const float from = attacker.Position.x;
    // The push leads away from the attacker. If both stand at the same x, it goes the way the
    // attacker faces.
    m_hitActionVector = from < Position.x || (from == Position.x && attacker.FaceRight) ? kRight : kLeft;
    m_rangePerFrame = Ratio(action.Range, duration);
  }
  switch (action.Type) {
    case HitActionType::None: break;
    case HitActionType::Knockback: return ChangeState(CharacterState::Knockback);
    case HitActionType::Knockdown: return ChangeState(CharacterState::Knockdown);
    case HitActionType::Levitate:
      // Half of the frames go up and half down, each covering the full range: 60 over 20 frames
      // climbs 6 a frame for 10 frames and then sinks again.
      m_remainUpFrame = m_remainDownFrame = duration / 2;
      m_rangePerFrame = Ratio(action.Range, duration / 2);
      m_hitActionVector = {};
      return ChangeState(CharacterState::Levitate);
    // Uses the direction worked out above, turned around, so the character moves towards the
    // attacker.
    case HitActionType::Pull: m_hitActionVector = -m_hitActionVector; return ChangeState(CharacterState::Pull);
    case HitActionType::Freeze: return ChangeState(CharacterState::Freeze);
    case HitActionType::Stun: return ChangeState(CharacterState::Stun);
  }
}

void BattleCharacter::InjectionProcess() {
  --m_remainInjectionFrame;
  if (m_currentHitActionType == HitActionType::Levitate) {
    if (m_remainUpFrame > 0) {
      --m_remainUpFrame;
      // Levitation changes only this height; Position stays as it is.
      m_currentLevitateValue += m_rangePerFrame;
    } else if (m_remainDownFrame > 0) {
      --m_remainDownFrame;
      m_currentLevitateValue -= m_rangePerFrame;
    }
  } else if (m_rangePerFrame != 0) {
    float step = m_rangePerFrame;
    // Nobody is pulled past the place where the attacker stood.
    if (m_currentHitActionType == HitActionType::Pull) {
      step = Smaller(step, std::abs(Position.x - m_hitActionDestVector.x));
    }
    Manager.Move(*this, m_hitActionVector * step);
  }
  // Reached once in each frame of the action. One of 0 frames drops to -1 here and so ends on its
  // first frame.
  if (m_remainInjectionFrame > 0) return;
  if (m_currentHitActionType == HitActionType::Knockdown) {
    ProcessPauseRemainCount = CharacterLogicData->StandUpFrame;
    ChangeState(CharacterState::StandUp);
  } else {
    ChangeState(CharacterState::Idle);
  }
  // Cleared last. Until then InjectHitActionState turns away a further action of the same type.
  m_currentHitActionType = HitActionType::None;
}

// --- Movement

// Called in nearly every turn, so it is inline and stands in the file of Process().
inline void BattleCharacter::UpdateLookAt() {
  // The picked skill's target goes before the main target. FixOwnerDirection or, without a skill
  // target, Seduction leaves the direction as it is.
  const BattleCharacter* target = PickedSkill ? PickedSkill->MainTarget : nullptr;
  if (target) {
    if (PickedSkill->FixOwnerDirection) return;
  } else {
    if (!MainTarget || HasBuff(BuffType::Seduction)) return;
    target = MainTarget;
  }
  // At the same x the old direction stays, so the character does not flip.
  if (target->Position.x != Position.x) FaceRight = target->Position.x > Position.x;
}

void BattleCharacter::RunIn() {
  const float dx = RunAppearTargetPosition.x - Position.x;
  if (dx != 0) FaceRight = dx > 0;
  const float speed = PixelPerFrame();
  PrevPosition = Position;
  const Vector2 direction = Normalized(RunAppearTargetPosition - Position);
  const float distance = Distance(RunAppearTargetPosition, Position);
  // The last step covers just the distance that is left, so the character stops on the spot and
  // does not swing around it.
  if (distance <= speed) {
    Manager.Move(*this, direction * distance);
    ChangeState(CharacterState::Move);
  } else {
    Manager.Move(*this, direction * speed);
  }
}

// Walks until the target is in range: slanted while it is out of range both ways, then straight.
void BattleCharacter::Chase() {
  if (!PickedSkill) return;
  if (!PickedSkill->MainTarget) return ChangeState(CharacterState::Idle);
  const Vector2 target = PickedSkill->MainTarget->Position;
  const float ax = std::abs(target.x - Position.x);
  const float ay = std::abs(target.y - Position.y);
  // The range is checked for each axis by itself, so being in range means a box around the
  // character, not a circle.
  const bool farX = ax > static_cast<float>(PickedSkill->RangeX());
  const bool farY = ay > static_cast<float>(PickedSkill->RangeY());
  // No step is longer than the distance left: 3 away at a speed of 5 moves 3.
  const auto step = [this](float distance) { return Smaller(distance, PixelPerFrame()); };
  // With both axes in range no branch applies: the character stands still and stays in Move.
  if (farX && farY) {
    Manager.Move(*this, Normalized(target - Position) * step(Distance(target, Position)));
  } else if (farX) {
    Manager.Move(*this, (target.x > Position.x ? kRight : kLeft) * step(ax));
  } else if (farY) {
    Manager.Move(*this, (target.y > Position.y ? kUp : kDown) * step(ay));
  }
}

}  // namespace game::battle
