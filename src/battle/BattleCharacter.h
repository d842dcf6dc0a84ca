#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <utility>
#include <vector>

#include "battle/BattleMath.h"
#include "battle/LeavesNothingOut.h"
#include "battle/Rest.h"
#include "battle/StatSheet.h"
#include "core/Ref.h"
#include "gamedata/Enums.h"
#include "model/ModelServices.h"

namespace game {
struct CharacterData;
struct CharacterLevelData;
struct CharacterStrengthenData;
struct StatusData;
class LogicDataManager;
}  // namespace game

namespace game::battle {

class BattleManager;
class Buff;
class PassiveSkill;
class Skill;

enum class CharacterState {
  None = 0,
  RunAppear = 1,  // running in from outside
  Idle = 2,
  Move = 3,
  ProjectileMove = 4,
  UseSkill = 5,
  Dead = 6,
  Victory = 7,
  Knockback = 8,
  Knockdown = 9,
  StandUp = 10,
  BattleOut = 11,
  Pull = 12,
  Levitate = 13,
  Freeze = 14,
  Stun = 15,
  NearDead = 16,  // without HP, but running the skill that it has for this moment
  Summoned = 17,  // appearing
};

enum class HitActionType { None = 0, Knockback = 1, Knockdown = 2, Levitate = 3, Pull = 4, Freeze = 5, Stun = 6 };

// What a hit does to the body of the one who is hit: for how many frames, and over which distance (or height).
struct HitAction {
  HitActionType Type = HitActionType::None;
  int Frame = 0;
  int Range = 0;
};

// The design rows from which a fighter is made.
struct CharacterRows {
  const CharacterData* Character = nullptr;
  const StatusData* Status = nullptr;
  const CharacterLevelData* Level = nullptr;
  const CharacterStrengthenData* Strengthen = nullptr;

  // Nothing unless all four are there: battles are run again from logs that may name anything.
  static std::optional<CharacterRows> Find(const LogicDataManager& data, int characterId, int level, int grade);
};

// One actor of the battle. Everybody points at everybody, also at those who have left, so no character but a
// projectile is freed before the manager's next Initialize(). The idle battle alone frees whom KnownCharacters() no
// longer reaches. A screen that keeps one longer may read what belongs to the character itself.
//
// Reading through a const character never changes the battle. MaxHP exists twice for that: the rules keep what they
// read until the next change of a stat marks it stale, which is a rule in itself; a screen must not.
class BattleCharacter : public std::enable_shared_from_this<BattleCharacter> {
 public:
  static constexpr int kCompletelyDeadFrame = 180;  // a dead character leaves the battle then

  // lineIndex is the slot by which the items of a dungeon run choose their line; it need not be the character's own.
  BattleCharacter(BattleManager& manager, const CharacterRows& rows, int level, int grade,
                  game::CharacterType characterType, int side, int lineIndex);
  BattleCharacter(const BattleCharacter&) = delete;
  BattleCharacter& operator=(const BattleCharacter&) = delete;
  virtual ~BattleCharacter();

  // --- Who it is
  int BattleID = 0;
  int Side = 0;  // 1 left, 2 right
  int Level = 0;
  int Grade = 0;
  game::CharacterType CharacterType = game::CharacterType::Player;
  int StartIndex = -1;  // slot 0 to 4; -1 for none
  bool IsParticipant = false;
  bool IsBossType = false;  // never dies, its HP starts over; immune to much
  bool IsRemovedFromBattle = false;
  const CharacterData* CharacterLogicData = nullptr;
  const StatusData* StatusLogicData = nullptr;
  BattleManager& Manager;

  // --- Where it is
  Vector2 Position;
  Vector2 PrevPosition;
  Vector2 RunAppearTargetPosition;
  Vector2 BattleStartPosition;
  bool FaceRight = false;

  // --- What it does
  CharacterState State = CharacterState::None;
  CharacterState NextState = CharacterState::None;  // applied when all characters have had their turn
  BattleCharacter* MainTarget = nullptr;
  std::unique_ptr<Skill> ManualSkill;
  std::vector<std::unique_ptr<Skill>> SubSkills;  // highest priority first
  std::vector<std::unique_ptr<PassiveSkill>> PassiveSkills;
  Skill* PickedSkill = nullptr;  // chosen or running
  battle::Rest Rest;
  bool UsingManualSkill = false;
  // A tap on the character's button or a recorded use: the manual skill is wanted now.
  mutable bool ActivateManualSkillAtThisFrame = false;

  // --- What buffs do to it
  BattleCharacter* TauntTarget = nullptr;
  BattleCharacter* Defender = nullptr;  // its protector
  bool IsBlind = false;
  bool IsWeaponBreak = false;
  bool IsActiveManualSkillBlocked = false;
  int CurrentBarrier = 0;
  int ProcessPauseRemainCount = 0;  // frames left in state StandUp

  int MaxRage = 0;
  // Called after each change of HP, rage, state or buffs. The battle's screen sets it.
  mutable std::function<void()> UpdateCharacterStatusButton;

  virtual void Process();  // the character's turn in one frame
  virtual bool IsProjectile() const { return false; }
  virtual bool IsSummoned() const { return false; }

  bool IsDead() const { return State == CharacterState::Dead; }
  // Dead, out of battle or dying: nobody aims at such a character.
  bool IsGone() const { return IsDead() || State == CharacterState::BattleOut || State == CharacterState::NearDead; }
  // Whether others may aim at it. A dead character answers true as well.
  bool Targetable() const;
  // Everybody at whom this character, its skills and its buffs point. May have nullptr and the same one twice.
  virtual std::vector<const BattleCharacter*> KnownCharacters() const;
  bool IsOnSideOf(const BattleCharacter& other) const { return Side == other.Side; }
  bool HasSkillOn(InvokeCondition condition) const;
  bool HasOnDeadSkill() const { return HasSkillOn(InvokeCondition::OwnerDead); }
  void ChangeState(CharacterState newState);
  void Notify();  // must follow each change of HP, rage, state or buffs

  // --- HP and rage
  int CurrentHP() const { return m_currentHP; }
  void SetCurrentHP(int hp);
  int MaxHP() {
    m_maxHP = std::as_const(*this).MaxHP();
    m_needUpdateMaxHP = false;
    return m_maxHP;
  }
  int MaxHP() const { return m_needUpdateMaxHP ? ToInt(GetMaxStatValue(StatType::HP)) : m_maxHP; }
  void SetCurrentHPToMax() { SetCurrentHP(MaxHP()); }
  void SetCurrentHPToRatio(float hpRatio, float rageRatio);
  void UpdateNewHP(float hpRatio);  // after a change of stats
  // Runs a change of stats that moves MaxHP and leaves the character with the same share of it.
  template <class Change>
  void KeepHPRatio(Change change) {
    const float ratio = Ratio(CurrentHP(), MaxHP());
    change();
    UpdateNewHP(ratio);
  }
  int CurrentRage() const { return m_currentRage; }
  void SetRage(int value);
  void AddRage(int value);  // stays between 0 and MaxRage
  // Takes damage through barriers and HP. Returns what was really taken, without the part beyond 0 HP.
  int Damage(int atkValue);
  // Returns the HP that were really healed.
  float Heal(float value);
  bool AttackedBySomeone() const { return m_attackedBySomeone; }

  // --- Stats
  // Of HP the current one.
  float GetCurrentStatValue(StatType stat) const {
    return stat == StatType::HP ? static_cast<float>(m_currentHP) : Stats.Total(stat);
  }
  float GetMaxStatValue(StatType stat) const { return Stats.Total(stat); }
  // Names the flat layer; a rate goes to the layer that stands beside it.
  void AddStat(StatLayer layer, StatType stat, float value, bool isRate);
  void RemoveStat(StatLayer layer, StatType stat, float value, bool isRate);
  void ClearTempStatValues();
  // The stat on which a skill builds its damage, heal or barrier, by the BaseStatus of its row.
  float SkillBaseValue(int baseStatus);
  // The values that status, level and grade give.
  void FillBaseStats(const CharacterRows& rows);
  void EquipItem(const BuffAmounts& itemBuffs);
  float PixelPerFrame();
  float PixelPerFrameRate() const { return GetCurrentStatValue(StatType::MoveSpeed); }
  StatSheet Stats;

  // --- Buffs (BattleCharacterBuffs.cpp)
  void AddBuff(std::unique_ptr<Buff> newBuff);
  // One step of all buffs. In most they only count down, which can wait.
  void CheckBuff() {
    if (++m_buffStep >= m_dueBuffStep || kLeavesNothingOut) StepDueBuffs();
  }
  // The first active one, or nullptr.
  Buff* HasBuff(BuffType type) const { return MayHaveBuff(type) ? FindActiveBuff(type) : nullptr; }
  void SetAllBuffExpire(int polarity, const Buff* exceptBuff = nullptr);
  void ReCalculateCurrentState();  // after an out-of-battle buff has come or gone
  // Whether there is a buff of the type, active or not. Those that StackUpTo() leaves unknown do not count.
  bool HasAnyBuff(BuffType type) const;
  bool IgnoresDamage() const { return HasBuff(BuffType::IgnoreDamage) || HasBuff(BuffType::Invincible); }
  int& BuffStackCount(int buffId);  // how many buffs of one id may be active at once; made as 0

  // --- Hit actions
  void InjectHitActionState(const BattleCharacter& attacker, const HitAction& action);
  float CurrentLevitateValue() const { return m_currentLevitateValue; }  // height, only to be shown

  // --- Targets and skills (BattleCharacterSkills.cpp)
  void Initialize();  // once all skills are there
  void FindMainTarget();
  void ForgetFriendAsTarget();  // whom it fought while it was seduced
  void CheckSkill();
  int SkillChecks() const { return m_skillChecks; }  // cooldowns count these

 protected:
  // For a projectile, which has no stats, skills or slot.
  BattleCharacter(BattleManager& manager, const CharacterData& row, const StatusData* status);

 private:
  using Buffs = std::vector<std::unique_ptr<Buff>>;
  struct BuffStack {
    int BuffID;
    battle::BattleCharacter::Buffs Buffs;  // the strongest first
    int CountedStep = 0;                   // the last of the character's buff steps that these buffs have counted
    int DueStep = 0;                       // the first in which they may do more than count down
  };

  void FillBonusStats(int lineIndex);
  void SetStats(StatLayer layer, const BuffAmounts& amounts);
  void SetSynergyStats(const BuffAmounts& amounts);
  void MarkStatsStale(StatType stat);
  void Wake();
  int DamageBarriers(int atkValue);

  // Asked about ten times a turn, and the answer is nearly always no.
  bool MayHaveBuff(BuffType type) const { return (m_buffTypes & BitOf(type)) != 0; }
  static constexpr std::uint32_t BitOf(BuffType type) { return 1U << (static_cast<std::uint32_t>(type) % 32); }
  Buff* FindActiveBuff(BuffType type) const;
  void Know(Buff& buff);
  void Forget(const Buff& buff);
  bool Refuses(const Buff& newBuff) const;
  void StackOne(Buffs& stack, std::unique_ptr<Buff> newBuff);
  void StackUpTo(int limit, Buffs& stack, std::unique_ptr<Buff> newBuff);
  void StepDueBuffs();
  bool StepStack(BuffStack& stack);
  bool StepBuffs(Buffs& stack);
  static void CountUpTo(int step, BuffStack& stack);
  void WakeBuffs();
  void ActivateWaitingBuffs(BuffStack& stack);
  BuffStack& StackOf(int buffId);
  const int* FindBuffStackCount(int buffId) const;

  void UpdateLookAt();
  void RunIn();
  void Chase();
  void InjectionProcess();
  void PickOwnerDeadSkill();
  bool WantsManualSkill() const;
  bool IsManualSkillBlocked() const;
  bool PickManualSkill();
  bool PickSubSkill(bool hasManualSkill);
  void ConfirmPickedSkill();
  void BeginRest();

  int m_currentHP = 0;
  int m_maxHP = 0;
  bool m_needUpdateMaxHP = true;
  int m_currentRage = 0;
  float m_pixelPerFrame = 0;
  bool m_needUpdatePixelPerFrame = true;
  bool m_attackedBySomeone = false;
  int m_afterDeadFrame = 0;
  int m_skillChecks = 0;
  std::vector<PassiveSkill*> m_framePassives;  // those that want to hear of each skill check

  std::vector<BuffStack> m_buffStacks;                 // by buff id, in the order of first arrival
  std::vector<Buff*> m_buffs;                          // all that are known by their type, in order of arrival
  std::uint32_t m_buffTypes = 0;                       // a bit for each of their types; types 32 apart share one
  std::vector<std::pair<int, int>> m_buffStackCounts;  // buff id to count
  int m_buffStep = 0;                                  // the number of the running or the last step
  int m_dueBuffStep = 0;                               // no stack is due before it

  HitActionType m_currentHitActionType = HitActionType::None;
  int m_remainInjectionFrame = 0;
  float m_rangePerFrame = 0;
  Vector2 m_hitActionVector;
  Vector2 m_hitActionDestVector;
  int m_remainUpFrame = 0;
  int m_remainDownFrame = 0;
  float m_currentLevitateValue = 0;
};

}  // namespace game::battle
