/*
 * Turns a buff row into an object of the class that carries its effect. Create looks up the row,
 * KindOf finds the class for its type in kBuffKinds, and the kind's maker builds the buff from an
 * Application, unless the chance fails or the effect takes place at once. Constructors work out
 * amounts from the caster's and owner's present stats; OnEnter and OnExit then apply and undo the
 * effect, so they must mirror each other. Create does not enter the buff: that is left to whoever
 * receives it.
 */
#include <algorithm>
#include <functional>
#include <string>

#include "battle/BattleManager.h"
#include "battle/Buff.h"
#include "battle/Skill.h"
#include "core/Log.h"
#include "gamedata/LogicDataManager.h"
#include "gamedata/tables/BuffData.h"
#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/GameConstantsData.h"
#include "gamedata/tables/SkillData.h"

namespace game::battle {
namespace {

using EventType = BattleLog::EventType;

// A buff that is about to be given, with its caster and its new owner.
struct Application {
  const Skill* UsedSkill;
  BattleCharacter& Caster;
  BattleCharacter& Owner;
  const BuffData& Row;
  int RemainFrame;
  float Value;

  // The caster's stat on which the skill builds; 0 for a buff without a skill.
  float BaseValue() const { return UsedSkill ? Caster.SkillBaseValue(UsedSkill->LogicData.BaseStatus) : 0; }
  // Integer division drops an unfinished tick: 100 frames give 3, not 3.33. DoTBuff does not use
  // this and divides by the exact fraction.
  float WholeTicks() const { return static_cast<float>(RemainFrame / Buff::kTickFrame); }
};

class AppliedBuff : public Buff {
 public:
  explicit AppliedBuff(const Application& from) : Buff(from.Owner, from.Row, from.RemainFrame, from.Value) {}
};

// A character has at most one buff of such a type.
class SingleBuff : public AppliedBuff {
 public:
  using AppliedBuff::AppliedBuff;
  // Only answers the question. Nothing in this factory turns a second buff of the type away.
  bool IsOnlyOneBuff() const override { return true; }
};

// Tells the owner who its caster is: a taunter or a protector.
template <BattleCharacter* BattleCharacter::*Link>
class LinkBuff : public SingleBuff {
 public:
  explicit LinkBuff(const Application& from) : SingleBuff(from), m_caster(from.Caster) {}

  const BattleCharacter* KnownCaster() const override { return &m_caster; }
  void OnEnter() override {
    SingleBuff::OnEnter();
    Owner.*Link = &m_caster;
  }
  void OnExit() override {
    SingleBuff::OnExit();
    // Clears the link whoever it points to. An old buff must therefore exit before a new one of
    // the same type enters, or the new caster would be lost.
    Owner.*Link = nullptr;
  }

 private:
  BattleCharacter& m_caster;
};

// Holds one yes-or-no member of the owner at true while active. The flag does not count its buffs,
// so the first exit clears it; this relies on the owner having one buff of the type at most.
template <bool BattleCharacter::*Flag>
class FlagBuff : public SingleBuff {
 public:
  using SingleBuff::SingleBuff;

  void OnEnter() override {
    SingleBuff::OnEnter();
    Owner.*Flag = true;
  }
  void OnExit() override {
    SingleBuff::OnExit();
    Owner.*Flag = false;
  }
};

// Makes the owner work out its state again at both ends. The base call comes first each time, so
// IsActivated already has its new value when the state is recalculated.
class BattleOutBuff : public SingleBuff {
 public:
  using SingleBuff::SingleBuff;

  void OnEnter() override {
    SingleBuff::OnEnter();
    Owner.ReCalculateCurrentState();
  }
  void OnExit() override {
    SingleBuff::OnExit();
    // Has to be 0 before the recalculation in the next line, which would otherwise still find the
    // old count.
    Owner.ProcessPauseRemainCount = 0;
    Owner.ReCalculateCurrentState();
  }
};

// The owner fights for the other side, with new targets, while its seducer lives.
class SeductionBuff : public AppliedBuff {
 public:
  explicit SeductionBuff(const Application& from) : AppliedBuff(from), m_caster(from.Caster) {}

  const BattleCharacter* KnownCaster() const override { return &m_caster; }
  void OnEnter() override {
    AppliedBuff::OnEnter();
    ResetSkillTargets();
  }
  bool Process() override {
    // Zero also replaces an endless duration, which Process would not count down. The base call
    // then lowers it to -1 and returns false, so the buff ends in the same step in which the death
    // is noticed.
    if (m_caster.IsDead()) RemainFrame = 0;
    return AppliedBuff::Process();
  }
  // The caster may die at any step, so no step may be skipped.
  int QuietSteps() const override { return 0; }
  void OnExit() override {
    AppliedBuff::OnExit();
    ResetSkillTargets();
    Owner.ForgetFriendAsTarget();
  }

 private:
  // A running skill keeps its target to its end.
  void ResetSkillTargets() {
    // A manual skill that is running keeps its target and is marked to drop it after use. One that
    // is not running loses the target now and needs no mark.
    if (Skill* const manual = Owner.ManualSkill.get()) {
      manual->ResetTargetAfterUse = manual == Owner.PickedSkill;
      if (manual != Owner.PickedSkill) manual->MainTarget = nullptr;
    }
    for (const auto& skill : Owner.SubSkills) {
      // Sub skills of other kinds keep their targets.
      if (skill->Kind() != SkillKind::Normal) continue;
      skill->ResetTargetAfterUse = true;
      // Being picked is not enough here: a normal skill still at frame 0 has not begun, so it
      // loses its target as well. Only one that is past frame 0 keeps it until its end.
      if (skill.get() != Owner.PickedSkill || skill->Frame() == 0) skill->MainTarget = nullptr;
    }
  }

  BattleCharacter& m_caster;
};

// Ends all other buffs of its own polarity at every tick.
class PurgeBuff : public SingleBuff {
 public:
  using SingleBuff::SingleBuff;
  // Passes itself as the exception, or it would end itself at its first tick. Since the base
  // OnTick is not called, QuietSteps goes on stopping before each tick; the same holds for the
  // other kinds with a tick of their own.
  void OnTick() override { Owner.SetAllBuffExpire(LogicData.BuffType, this); }
};

// Raises or lowers the stat that its row names, or both defences.
class StatBuff : public AppliedBuff {
 public:
  using AppliedBuff::AppliedBuff;

  // Enter and exit run the same Change with opposite operations. The amount is worked out anew
  // from Value each time, so Value must stay the same in between or a part of the change would
  // remain on the owner.
  void OnEnter() override {
    AppliedBuff::OnEnter();
    Change(&BattleCharacter::AddStat);
  }
  void OnExit() override {
    AppliedBuff::OnExit();
    Change(&BattleCharacter::RemoveStat);
  }

 private:
  using Operation = void (BattleCharacter::*)(StatLayer, StatType, float, bool);

  void Change(Operation operation) {
    // These two types ignore the stat that the row names and change both defences by the same
    // amount.
    if (Type == BuffType::StatUpBothDef || Type == BuffType::StatDownBothDef) {
      ChangeStat(operation, StatType::BlowDef);
      ChangeStat(operation, StatType::SlashDef);
    } else if (LogicData.StatType == StatType::HP) {
      // A change of HP is handed over as a callback, so that the owner can act before and after
      // it.
      Owner.KeepHPRatio([&] { ChangeStat(operation, StatType::HP); });
    } else {
      ChangeStat(operation, LogicData.StatType);
    }
  }

  void ChangeStat(Operation operation, StatType stat) {
    // Relies on the order of the enum: of the types that use this class, those that lower a stat
    // start at StatDownAtk. Value itself is positive in both cases; 0.2 becomes -0.2 for a
    // lowering type.
    const bool isDown = Type >= BuffType::StatDownAtk;
    std::invoke(operation, Owner, StatLayer::Buff, stat, isDown ? -Value : Value, LogicData.ValueAlgorithm != 0);
  }
};

class BarrierBuff : public AppliedBuff {
 public:
  explicit BarrierBuff(const Application& from) : AppliedBuff(from) {
    // Value arrives as a share of the skill's base stat and becomes an amount: 0.25 of 1000 is
    // 250. Without a skill the base is 0, so the barrier is empty and ends at its first step.
    Value = static_cast<float>(ToInt(from.BaseValue() * Value));
    m_remainValue = ToInt(Value);
  }

  void OnEnter() override {
    AppliedBuff::OnEnter();
    Owner.CurrentBarrier += m_remainValue;
    Owner.AddStat(StatLayer::Buff, StatType::Barrier, Value, false);
  }
  // The base step always runs first, so the time is counted even in the step that finds the
  // barrier used up.
  bool Process() override {
    const bool goesOn = AppliedBuff::Process();
    return goesOn && m_remainValue > 0;
  }
  // An empty barrier ends at its next step, which therefore must not be skipped.
  int QuietSteps() const override { return m_remainValue > 0 ? AppliedBuff::QuietSteps() : 0; }
  void OnExit() override {
    AppliedBuff::OnExit();
    // Takes back only what is left, while the stat loses the full amount. If 90 of 250 remain,
    // CurrentBarrier drops by 90 and the Barrier stat by 250.
    Owner.CurrentBarrier -= m_remainValue;
    Owner.RemoveStat(StatLayer::Buff, StatType::Barrier, Value, false);
  }
  float GetCurrentValue() const override { return static_cast<float>(m_remainValue); }
  // Leaves the owner's CurrentBarrier alone. Whoever lowers the rest here must lower the owner's
  // total by the same amount, or OnExit takes away too little.
  void SetCurrentValue(float value) override { m_remainValue = ToInt(value); }

 private:
  int m_remainValue = 0;
};

// Damage over time: worked out once, with the stats and the luck of the moment in which it is applied.
class DoTBuff : public AppliedBuff {
 public:
  // Keeps the caster's id and no reference, since later ticks need nothing else of the caster.
  explicit DoTBuff(const Application& from) : AppliedBuff(from), m_casterBattleID(from.Caster.BattleID) {
    const float base = from.BaseValue();
    const float factor = DefenceFactor(from, base);
    // Spreads Value over the exact number of ticks. A Value of 2 over 100 frames is 2 / 3.33 = 0.6
    // for each tick; as only 3 whole ticks fit, 1.8 of it is dealt.
    const float share = Value / (static_cast<float>(RemainFrame) / static_cast<float>(kTickFrame));
    const float luck = Owner.Manager.RollLuck();
    m_damagePerTick = ToInt(base * factor * share * luck * (1.0F - Owner.GetCurrentStatValue(StatType::DmgReduction)));
  }

  void OnTick() override {
    BattleManager& manager = Owner.Manager;
    // An owner that ignores damage still goes through the whole tick with 0, so the event is
    // published all the same.
    const int damage = Owner.IgnoresDamage() ? 0 : m_damagePerTick;
    const int dealt = Owner.Damage(damage);
    // The passives get the damage before the owner's own handling of it, not the amount dealt.
    if (Owner.IsBossType) manager.ProcessOnDamageStackPassive(Owner, Owner, damage);
    manager.Publish(EventType::AttackDoT, Owner, m_casterBattleID, damage, Owner.CurrentHP(), 0, dealt);
  }

 private:
  // Compares attack and defence after bringing both on a curve from 0 towards 100. With a middle
  // of 1000, an attack of 1000 gives 50 and a defence of 250 gives 20; with a weight of 0.01 the
  // factor is 30 * 0.01 + 1 = 1.3. An attack type other than Blow and Cut meets no defence, and
  // the factor never falls below 0.1.
  static float DefenceFactor(const Application& from, float base) {
    const GameConstantsData& constants = from.Owner.Manager.Constants();
    const float middle = static_cast<float>(constants.DefRateConstant);
    const auto percent = [middle](float value) { return value / (value + middle) * 100.0F; };
    float defence = 0;
    const AttackType attack = from.Caster.CharacterLogicData->AtkType;
    if (attack == AttackType::Blow) defence = percent(from.Owner.GetCurrentStatValue(StatType::BlowDef));
    if (attack == AttackType::Cut) defence = percent(from.Owner.GetCurrentStatValue(StatType::SlashDef));
    const float factor = (percent(base) - defence) * constants.DefWeightConstant + 1.0F;
    return factor < 0.1F ? 0.1F : factor;
  }

  int m_casterBattleID;
  int m_damagePerTick = 0;
};

// Heals over time, by the caster's attack or greatest HP. Shorter than one tick, it has an endless amount and never
// gives it.
class RegenBuff : public AppliedBuff {
 public:
  explicit RegenBuff(const Application& from) : AppliedBuff(from), m_casterBattleID(from.Caster.BattleID) {
    const StatType stat = Type == BuffType::HoTByHP ? StatType::HP : StatType::Atk;
    // The total is shared out among the whole ticks: 0.12 of 5000 over 120 frames is 600, or 150
    // at each of 4 ticks. The last one falls in the step that ends the buff, because Process ticks
    // before it tests the time.
    Value = static_cast<float>(ToInt(from.Caster.GetMaxStatValue(stat) * Value / from.WholeTicks()));
  }

  void OnTick() override {
    const float healed = Owner.Heal(Value);
    Owner.Manager.Publish(EventType::HealHoT, Owner, m_casterBattleID, Value, Owner.CurrentHP(), 0, ToInt(healed));
  }

 private:
  int m_casterBattleID;
};

class ChangeRageBuff : public AppliedBuff {
 public:
  explicit ChangeRageBuff(const Application& from) : AppliedBuff(from) {
    // A Value of 100 over 120 frames becomes 25 at each of the 4 ticks. It stays positive here;
    // OnTick gives it its sign.
    Value = static_cast<float>(ToInt(Value / from.WholeTicks()));
  }
  void OnTick() override { Owner.AddRage(Type == BuffType::IncreaseRage ? ToInt(Value) : -ToInt(Value)); }
};

// --- The kinds

void PurgeNow(const Application& from) { from.Owner.SetAllBuffExpire(from.Row.BuffType); }
// The AtOnce functions use the whole Value in one go, where ChangeRageBuff would spread it over
// its ticks.
void RaiseRageNow(const Application& from) { from.Owner.AddRage(ToInt(from.Value)); }
void LowerRageNow(const Application& from) { from.Owner.AddRage(-ToInt(from.Value)); }

template <class Type>
std::unique_ptr<Buff> Make(const Application& from) {
  return std::make_unique<Type>(from);
}

struct BuffKind {
  // First and Last are both included and follow the order of the enum. A type inserted between
  // them later joins this kind without a change to the table.
  BuffType First;
  BuffType Last;
  std::unique_ptr<Buff> (*Maker)(const Application&);
  bool HasChance = false;                        // whether the value is the chance that the buff is given at all
  void (*AtOnce)(const Application&) = nullptr;  // called in place of a buff that has no duration
};

// A type that is missing here gives a buff without an effect of its own. Other code asks for it by HasBuff().
constexpr BuffKind kBuffKinds[] = {
    {BuffType::Taunt, BuffType::Taunt, Make<LinkBuff<&BattleCharacter::TauntTarget>>},
    {BuffType::Protect, BuffType::Protect, Make<LinkBuff<&BattleCharacter::Defender>>},
    {BuffType::DoT, BuffType::DoT, Make<DoTBuff>},
    {BuffType::Barrier, BuffType::Barrier, Make<BarrierBuff>},
    {BuffType::WeaponBreak, BuffType::WeaponBreak, Make<FlagBuff<&BattleCharacter::IsWeaponBreak>>, true},
    {BuffType::BattleOut, BuffType::BattleOut, Make<BattleOutBuff>},
    {BuffType::OhMyEyes, BuffType::OhMyEyes, Make<FlagBuff<&BattleCharacter::IsBlind>>, true},
    {BuffType::Seduction, BuffType::Seduction, Make<SeductionBuff>},
    {BuffType::RemoveBuff, BuffType::RemoveBuff, Make<PurgeBuff>, false, PurgeNow},
    {BuffType::ActiveManualSkillBlockBuff, BuffType::ActiveManualSkillBlockBuff,
     Make<FlagBuff<&BattleCharacter::IsActiveManualSkillBlocked>>, true},
    {BuffType::HoTByAtk, BuffType::HoTByHP, Make<RegenBuff>},
    {BuffType::StatUpAtk, BuffType::StatUpBothDef, Make<StatBuff>},
    {BuffType::StatUpCriRatio, BuffType::StatUpDmgReductionRatio, Make<StatBuff>},
    {BuffType::IncreaseRage, BuffType::IncreaseRage, Make<ChangeRageBuff>, false, RaiseRageNow},
    {BuffType::StatUpDmgReflect, BuffType::StatUpFarDmgReduction, Make<StatBuff>},
    {BuffType::StatDownAtk, BuffType::StatDownBothDef, Make<StatBuff>},
    {BuffType::StatDownCriRatio, BuffType::StatDownDmgReductionRatio, Make<StatBuff>},
    {BuffType::DecreaseRage, BuffType::DecreaseRage, Make<ChangeRageBuff>, false, LowerRageNow},
    {BuffType::StatDownDmgReflect, BuffType::StatDownFarDmgReduction, Make<StatBuff>},
};

// Its range is not used for a search; KindOf returns it when no entry matches. The buff still
// carries the type of its row.
constexpr BuffKind kPlainKind{BuffType::None, BuffType::None, Make<AppliedBuff>};

const BuffKind& KindOf(BuffType type) {
  const auto found = std::find_if(std::begin(kBuffKinds), std::end(kBuffKinds),
                                  [type](const BuffKind& kind) { return kind.First <= type && type <= kind.Last; });
  return found != std::end(kBuffKinds) ? *found : kPlainKind;
}

}  // namespace

std::unique_ptr<Buff> BuffFactory::Create(const Skill* skill, BattleCharacter& caster, BattleCharacter& owner,
                                          int buffId, int remainFrame, float value) {
  BattleManager& manager = owner.Manager;
  const auto row = manager.Data().BuffDataStorage()->GetBuffData(buffId);
  if (!row) {
    LogError("attempt to create an unknown buff, id " + std::to_string(buffId));
    return nullptr;
  }
  // Lives only for this call, so a buff must copy what it needs from it. The row and the
  // characters are kept by reference and must outlive the buff.
  const Application application{skill, caster, owner, *row, remainFrame, value};
  const BuffKind& kind = KindOf(row->Buff);
  if (kind.HasChance) {
    // Only kinds with a chance draw a number, so others leave the random sequence as it is.
    const float roll = manager.Random.GenerateFloat();
    // With a value of 0.3, a roll of 0.29 gives the buff and a roll of 0.3 does not.
    if (!(roll < value)) return nullptr;
  }
  // With a duration the same types give a ticking buff instead. A kind without an AtOnce function
  // is built even with no time left and then ends at its first step.
  if (kind.AtOnce && remainFrame <= 0) {
    kind.AtOnce(application);
    return nullptr;
  }
  auto buff = kind.Maker(application);
  // Must be set before OnEnter, which publishes it. Refused and immediate buffs use up no number.
  buff->UID = manager.NextBuffUID();
  return buff;
}

}  // namespace game::battle
