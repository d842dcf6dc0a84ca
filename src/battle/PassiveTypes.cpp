/*
 * Holds the behaviours of passives and the table that picks one by the type of the passive row.
 * The battle drives them through the hooks of PassiveSkill. Most change stats through StatPassive,
 * whose two slots take stat and rate from buff rows and the amount from the passive. Stats in the
 * Temp layer last for one hit and are cleared by the caller when a hook returns true; those in the
 * Passive layer stay until the passive removes the same amount. GrowingStats builds on this by
 * replacing its earlier amount with a larger one.
 */
#include <algorithm>
#include <array>
#include <cstdint>

#include "battle/BattleManager.h"
#include "battle/Buff.h"
#include "battle/PassiveSkill.h"
#include "gamedata/LogicDataManager.h"
#include "gamedata/tables/BuffData.h"
#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/CharacterLevelData.h"
#include "gamedata/tables/CharacterStrengthenData.h"
#include "gamedata/tables/GameConstantsData.h"
#include "gamedata/tables/PassiveData.h"
#include "gamedata/tables/SkillData.h"

namespace game::battle {
namespace {

// --- Damage

// A passive that favours up to three of its owner's skills. A group is a skill id without its last digit.
class SkillGroupPassive : public PassiveSkill {
 public:
  using PassiveSkill::PassiveSkill;

 protected:
  // Integer division drops the last digit: skill 12345 belongs to group 1234. The comparison is
  // made in float, as the row stores its values, and is exact for groups up to 16777216.
  bool IsMeant(const SkillData& usedSkill) const {
    const float group = static_cast<float>(usedSkill.ID / 10);
    return group == Data.Value1 || group == Data.Value2 || group == Data.Value3;
  }
};

class PunchMachine : public SkillGroupPassive {
 public:
  using SkillGroupPassive::SkillGroupPassive;

  // Multiplies the damage by a base factor plus a bonus drawn at random. A score of 750 with a
  // divisor of 100 gives a bonus of 7; with a base of 1.5, a damage of 200 becomes 8.5 * 200 =
  // 1700. No number is drawn for a skill that is not meant.
  void OnAttackDamageAdjuster(BattleCharacter&, float, const SkillData& usedSkill, int& damage) override {
    if (!IsMeant(usedSkill)) return;
    const int score = Owner.Manager.Random.Range(100, 1000);
    const GameConstantsData& constants = Owner.Manager.Constants();
    // A divisor of 0 means no bonus. The fraction is dropped, so the bonus grows in whole steps.
    const int bonus = constants.PunchPassiveValue2 == 0 ? 0 : score / constants.PunchPassiveValue2;
    damage = ToInt((constants.PunchPassiveValue1 + static_cast<float>(bonus)) * static_cast<float>(damage));
  }
};

enum class WhoseHP { Defender, Owner };
enum class StrongWhen { LowHP, HighHP };

template <WhoseHP Whose, StrongWhen When>
class BonusDamageByHP : public SkillGroupPassive {
 public:
  using SkillGroupPassive::SkillGroupPassive;

  // Adds a share of the base stat, not of the damage so far. With a Value4 of 0.5, a base of 1000
  // and 30% HP left, LowHP adds 0.5 * 1000 * 0.7 = 350 and HighHP adds 150.
  void OnAttackDamageAdjuster(BattleCharacter& defender, float baseStatValue, const SkillData& usedSkill,
                              int& damage) override {
    if (!IsMeant(usedSkill)) return;
    BattleCharacter& measured = Whose == WhoseHP::Defender ? defender : Owner;
    const float ratio = Clamped(Ratio(measured.CurrentHP(), measured.MaxHP()), 0, 1);
    damage += ToInt(Data.Value4 * baseStatValue * (When == StrongWhen::LowHP ? 1.0F - ratio : ratio));
  }
};

// --- Stats

// Two buff rows lend a passive the stats that it changes, flat or rate; the amounts are its own.
class StatPassive : public PassiveSkill {
 public:
  // The slots are filled through Owner, which is ready by then because the base class is
  // constructed first.
  StatPassive(BattleCharacter& owner, const PassiveData& row)
      : PassiveSkill(owner, row), m_slots{SlotFor(row.Buff1, row.BuffValue1), SlotFor(row.Buff2, row.BuffValue2)} {}

 protected:
  struct Slot {
    const BuffData* Row;  // empty: the slot does nothing
    float Amount;
    float Running = 0;  // what a growing passive adds at the moment

    // Must not be asked of an empty slot. ForEachSlot passes those over, so go through it.
    bool IsRate() const { return Row->ValueAlgorithm != 0; }
  };

  void AddStats(StatLayer layer) { AddStatsTo(Owner, layer); }
  void AddStatsTo(BattleCharacter& character, StatLayer layer) {
    ForEachSlot([&](const Slot& slot) { character.AddStat(layer, slot.Row->StatType, slot.Amount, slot.IsRate()); });
  }
  // Only the Passive layer is undone here. Temporary stats are left to the battle, which clears
  // them after the hit.
  void RemoveStatsFrom(BattleCharacter& character) {
    ForEachSlot([&](const Slot& slot) {
      character.RemoveStat(StatLayer::Passive, slot.Row->StatType, slot.Amount, slot.IsRate());
    });
  }

  // Hands out each slot by reference, so that a growing passive can store its new Running amount
  // in it.
  template <class Use>
  void ForEachSlot(Use use) {
    for (Slot& slot : m_slots) {
      if (slot.Row) use(slot);
    }
  }

 private:
  Slot SlotFor(int buffId, float amount) const {
    // An id of 0 stands for no buff. The row is kept as a plain pointer, so the table must outlive
    // the passive.
    return {buffId == 0 ? nullptr : Owner.Manager.Data().BuffDataStorage()->GetBuffData(buffId).Get(), amount};
  }

  std::array<Slot, 2> m_slots;
};

template <bool FrontLine>
class TempStatsAgainstLine : public StatPassive {
 public:
  using StatPassive::StatPassive;

  // Returns true exactly when it has added something, because that answer is what gets the
  // temporary stats cleared again.
  bool OnAttack(BattleCharacter& defender) override {
    if (!Owner.Manager.IsStandOn(defender, FrontLine)) return false;
    AddStats(StatLayer::Temp);
    return true;
  }
};

template <int AttType>
class TempStatsWhenHit : public StatPassive {
 public:
  using StatPassive::StatPassive;

  // Follows the same rule as OnAttack above: the answer is true only for a hit that added stats.
  bool OnDamaged(int attType) override {
    if (attType != AttType) return false;
    AddStats(StatLayer::Temp);
    return true;
  }
};

class StatsAtLowHP : public StatPassive {
 public:
  using StatPassive::StatPassive;

  bool WantsFrames() const override { return true; }
  // The stats may move the greatest HP, so it is measured again in between.
  void OnFrame() override {
    if (!m_isEnabled && IsHPLow()) {
      m_isEnabled = true;
      AddStats(StatLayer::Passive);
    }
    // No else here: if the stats just added have pushed the ratio above the limit, they are taken
    // back in the same call.
    if (m_isEnabled && IsHPHigh()) {
      m_isEnabled = false;
      RemoveStatsFrom(Owner);
    }
  }

 private:
  float HPRatio() const { return Owner.GetCurrentStatValue(StatType::HP) / Owner.GetMaxStatValue(StatType::HP); }
  bool IsHPLow() const { return HPRatio() <= Data.Value1; }
  bool IsHPHigh() const { return HPRatio() > Data.Value1; }

  bool m_isEnabled = false;
};

// Adds its stats at the start of the battle, as many times as Count says.
template <int (*Count)(const BattleCharacter& owner)>
class StatsAtBattleBegin : public StatPassive {
 public:
  using StatPassive::StatPassive;

  void OnBattleBegin() override {
    // The amount is added once for each count instead of being multiplied: 0.05 with a count of 3
    // makes three additions. A count of 0 adds nothing, which is how a condition such as OnLine
    // says no.
    for (int count = Count(Owner); count > 0; --count) AddStats(StatLayer::Passive);
  }
};

int Once(const BattleCharacter&) { return 1; }

template <bool FrontLine>
int OnLine(const BattleCharacter& owner) {
  return owner.Manager.IsStandOn(owner, FrontLine) ? 1 : 0;
}

// Counts by the character row alone. Nobody is left out for being dead or for being the owner
// itself.
template <class Test>
int CountSameSide(const BattleCharacter& owner, Test test) {
  const auto& all = owner.Manager.TotalCharacters;
  return static_cast<int>(std::count_if(all.begin(), all.end(), [&](const BattleCharacter* character) {
    return character->IsOnSideOf(owner) && test(*character->CharacterLogicData);
  }));
}

template <RealmType Realm>
int OfRealm(const BattleCharacter& owner) {
  return CountSameSide(owner, [](const CharacterData& row) { return row.Realm == Realm; });
}

template <AttackType Attack>
int OfAttackType(const BattleCharacter& owner) {
  return CountSameSide(owner, [](const CharacterData& row) { return row.AtkType == Attack; });
}

enum class Whom { SameSide, OtherSide };

// Stats for everybody who is alive on a side, while the owner lives.
template <Whom Side>
class StatsForSide : public StatPassive {
 public:
  using StatPassive::StatPassive;

  // Adds the stats once to those who live at the start. OnDead takes the same amounts from those
  // who live at that moment.
  void OnBattleBegin() override {
    ForEachLiving([this](BattleCharacter& character) { AddStatsTo(character, StatLayer::Passive); });
  }
  void OnDead() override {
    ForEachLiving([this](BattleCharacter& character) { RemoveStatsFrom(character); });
  }

 private:
  template <class Change>
  void ForEachLiving(Change change) {
    bool changesHP = false;
    // One slot that changes HP is enough to put the whole change, with both slots, inside
    // KeepHPRatio.
    ForEachSlot([&](const Slot& slot) { changesHP |= slot.Row->StatType == StatType::HP; });
    for (BattleCharacter* character : Owner.Manager.TotalCharacters) {
      // The comparison serves both sides: for SameSide it passes over those who are not on the
      // owner's side, for OtherSide those who are.
      if (character->IsDead() || character->IsOnSideOf(Owner) != (Side == Whom::SameSide)) continue;
      if (changesHP) {
        character->KeepHPRatio([&] { change(*character); });
      } else {
        change(*character);
      }
    }
  }
};

// Stats until so many have died.
template <Whom Side>
class StatsUntilDeaths : public StatPassive {
 public:
  using StatPassive::StatPassive;

  void OnBattleBegin() override { AddStats(StatLayer::Passive); }
  void OnSomeoneDead(const BattleCharacter& deadCharacter) override {
    // Once finished, later deaths must not count, or the stats would be removed a second time.
    if (m_finished || deadCharacter.IsOnSideOf(Owner) != (Side == Whom::SameSide)) return;
    ++m_deadCount;
    // With a Value1 of 2 the stats go at the second death. With 0 they still last until the first
    // one, as nothing is tested before.
    if (!(Data.Value1 <= static_cast<float>(m_deadCount))) return;
    RemoveStatsFrom(Owner);
    m_finished = true;
  }

 private:
  int m_deadCount = 0;
  bool m_finished = false;
};

// --- Growing stats

class GrowingStats : public StatPassive {
 public:
  using StatPassive::StatPassive;

 protected:
  // Replaces what each slot adds by the next amount, up to the cap. A slot that has reached it stays.
  template <class Next>
  void Restack(float cap, Next next) {
    ForEachSlot([&](Slot& slot) {
      if (!(slot.Running < cap)) return;
      Owner.RemoveStat(StatLayer::Passive, slot.Row->StatType, Signed(slot.Running), slot.IsRate());
      slot.Running = Smaller(next(slot), cap);
      AddRunning(slot);
    });
  }
  // One more of the row's amounts.
  void AddStack() {
    // Value1 limits the summed amount, not the number of stacks, and holds for both slots alike.
    Restack(Data.Value1, [](const Slot& slot) { return slot.Running + slot.Amount; });
  }
  void AddRunning(const Slot& slot) {
    Owner.AddStat(StatLayer::Passive, slot.Row->StatType, Signed(slot.Running), slot.IsRate());
  }

 private:
  // Running and the cap count upwards even when stats are lowered; only what reaches the owner
  // changes its sign. This keeps the test against the cap the same in both directions.
  virtual float Signed(float amount) const { return amount; }
};

enum class Direction { Up, Down };

template <Direction Way>
class StatsGrowWithTime : public GrowingStats {
 public:
  using GrowingStats::GrowingStats;

  bool WantsFrames() const override { return true; }
  // Starts with the row's amount and does not test it against the cap. An amount that is already
  // at or above the cap simply stays.
  void OnFirstFrame() override {
    ForEachSlot([this](Slot& slot) {
      slot.Running = slot.Amount;
      AddRunning(slot);
    });
  }
  void On60Frame() override {
    // Here Value1 is the step and Value2 the cap, unlike in AddStack, where Value1 is the cap.
    // With an amount of 0.1, a step of 0.05 and a cap of 0.3, the stat gets 0.1, then 0.15, 0.2
    // and so on up to 0.3.
    Restack(Data.Value2, [this](const Slot& slot) { return slot.Running + Data.Value1; });
  }

 private:
  float Signed(float amount) const override { return Way == Direction::Up ? amount : -amount; }
};

// Polarities are 0 and 1; a buff of any other counts for both kinds.
template <int OtherPolarity>
class StatsGrowWithBuffs : public GrowingStats {
 public:
  using GrowingStats::GrowingStats;
  void OnAddBuff(const Buff& newBuff) override {
    // The template argument is the polarity that does not count. The type for debuffs therefore
    // passes kBeneficial, and the type for buffs passes kHarmful.
    if (newBuff.LogicData.BuffType != OtherPolarity) AddStack();
  }
};

class StatsGrowWithHits : public GrowingStats {
 public:
  using GrowingStats::GrowingStats;
  // Grows with every hit, whatever its attack type. Returning true clears temporary stats only;
  // the stacks are in the Passive layer and stay.
  bool OnDamaged(int) override {
    AddStack();
    return true;
  }
};

// How often the damage taken so far holds the row's amount.
class DamageTotal {
 public:
  // The rest below a full stack is not lost, since the count is worked out from the whole sum each
  // time. With 1000 for each stack, hits of 700 and 800 give 0 and then 1, with a total of 1500.
  PassiveSkill::DamageStack Add(int damage, float damagePerStack) {
    m_total += damage;
    return {Truncate(static_cast<float>(m_total) / damagePerStack), m_total};
  }

 private:
  std::int64_t m_total = 0;
};

class StatsGrowWithTotalDamage : public GrowingStats {
 public:
  using GrowingStats::GrowingStats;

  bool IsOnDamageValuePassive() const override { return true; }
  DamageStack OnDamagedValue(int atkValue) override {
    const DamageStack stack = m_damage.Add(atkValue, Data.Value3);
    // Most of the work is left out while the number of stacks is the same, but the new total is
    // still returned.
    if (stack.NewStackCount == m_stackCount) return stack;
    // Must come before Restack, whose callback reads the new count.
    m_stackCount = stack.NewStackCount;
    // The amount follows from the count and not from the last amount, so one heavy hit may add
    // several stacks: from 0 to 3 stacks it goes straight to 3 times the amount. The cap limits
    // the stat but not the count that is returned.
    Restack(Data.Value1, [this](const Slot& slot) { return slot.Amount * static_cast<float>(m_stackCount); });
    return stack;
  }

 private:
  DamageTotal m_damage;
  int m_stackCount = 0;
};

// Raises the level by which the base stats are worked out; the owner's Level stays.
class LevelGrowsWithTotalDamage : public PassiveSkill {
 public:
  using PassiveSkill::PassiveSkill;

  bool IsOnDamageValuePassive() const override { return true; }
  // Reports the levels that are really in force, not the stacks that the damage would allow. When
  // the level does not exist, the old count is kept and returned, so the next hit tries again.
  DamageStack OnDamagedValue(int atkValue) override {
    DamageStack stack = m_damage.Add(atkValue, Data.Value3);
    if (stack.NewStackCount == m_stackCount) return stack;
    // One step may pass the cap; after it the level stays.
    if (static_cast<float>(m_addedLevels) < Data.Value1 && !RaiseLevel(stack.NewStackCount)) {
      stack.NewStackCount = m_stackCount;
      return stack;
    }
    stack.NewStackCount = m_addedLevels;
    m_stackCount = m_addedLevels;
    return stack;
  }

 private:
  // False when there is no such level.
  bool RaiseLevel(int addedLevels) {
    const LogicDataManager& data = Owner.Manager.Data();
    const CharacterRows rows{
        .Character = Owner.CharacterLogicData,
        .Status = Owner.StatusLogicData,
        .Level = data.CharacterLevelDataStorage()->GetCharacterLevelData(Owner.Level + addedLevels).Get(),
        .Strengthen = data.CharacterStrengthenDataStorage()->GetCharacterStrengthenData(Owner.Grade).Get(),
    };
    if (!rows.Level) return false;
    // Stored only after the row has been found, so a failed attempt leaves the passive as it was.
    m_addedLevels = addedLevels;
    // New base stats may change the greatest HP, so they are filled in through KeepHPRatio.
    Owner.KeepHPRatio([&] { Owner.FillBaseStats(rows); });
    return true;
  }

  DamageTotal m_damage;
  int m_addedLevels = 0;
  int m_stackCount = 0;
};

// --- Others

class BuffsOnKnockdown : public PassiveSkill {
 public:
  using PassiveSkill::PassiveSkill;

  // One roll decides for both buffs: they come together or not at all. A Value1 of 0.35 becomes a
  // chance of 35, which a roll of 34 meets and a roll of 35 does not.
  void OnKnockdownHitAction() override {
    const int chance = ToInt(Data.Value1 * 100.0F);
    const int roll = Owner.Manager.Random.Range(0, 100);
    if (roll >= chance) return;
    GiveBuff(Data.Buff1, Data.BuffValue1);
    GiveBuff(Data.Buff2, Data.BuffValue2);
  }

 private:
  void GiveBuff(int buffId, float value) {
    if (buffId <= 0) return;
    constexpr float kFramesPerSecond = 60;
    // The owner is both caster and receiver. Value2 is in seconds: 2.5 becomes 150 frames. There
    // is no skill, so a kind that builds on the skill's base value gets 0 for it.
    auto buff = BuffFactory::Create(nullptr, Owner, Owner, buffId, ToInt(Data.Value2 * kFramesPerSecond), value);
    // Create gives no buff after a failed chance or an immediate effect, and then there is nothing
    // to add.
    if (buff) Owner.AddBuff(std::move(buff));
  }
};

// Lets several buffs of one id be active at once; the most generous passive counts.
class StackableBuffs : public PassiveSkill {
 public:
  using PassiveSkill::PassiveSkill;

  void OnBattleBegin() override {
    for (const int buffId : {Data.Buff1, Data.Buff2}) {
      if (buffId <= 0) continue;
      // A reference into the owner's own counts, shared by its passives. It is only ever raised,
      // so passives with 3 and 5 end at 5 in either order.
      int& count = Owner.BuffStackCount(buffId);
      if (Data.Value1 > static_cast<float>(count)) count = Truncate(Data.Value1);
    }
  }
};

class RageForSameSide : public PassiveSkill {
 public:
  using PassiveSkill::PassiveSkill;

  bool WantsFrames() const override { return true; }
  // Reached through the base OnFrame, so the 60 are skill checks of the owner. The owner gets the
  // rage too if it passes the same tests as the others.
  void On60Frame() override {
    for (BattleCharacter* character : Owner.Manager.TotalCharacters) {
      if (character->IsDead() || !character->Targetable() || !character->IsOnSideOf(Owner)) continue;
      character->AddRage(ToInt(Data.Value1));
    }
  }
};

// --- The types

template <class Type>
std::unique_ptr<PassiveSkill> Make(BattleCharacter& owner, const PassiveData& row) {
  return std::make_unique<Type>(owner, row);
}

// Ties a type to one maker by an exact match, without the ranges that the kinds of buffs have.
// Behaviours that differ only in a side, a line or a direction share a template and get their own
// row.
struct PassiveKind {
  PassiveType Type;
  std::unique_ptr<PassiveSkill> (*Maker)(BattleCharacter&, const PassiveData&);
};

// The two attack types that OnDamaged is given and that TempStatsWhenHit compares with its
// argument.
constexpr int kNear = 0;
constexpr int kFar = 1;

constexpr PassiveKind kPassiveKinds[] = {
    {PassiveType::PunchMachine, Make<PunchMachine>},
    {PassiveType::NearOnDamagedStat, Make<TempStatsWhenHit<kNear>>},
    {PassiveType::FarOnDamagedStat, Make<TempStatsWhenHit<kFar>>},
    {PassiveType::FrontOnAttackStat, Make<TempStatsAgainstLine<true>>},
    {PassiveType::RearOnAttackStat, Make<TempStatsAgainstLine<false>>},
    {PassiveType::OnLifeDownStat, Make<StatsAtLowHP>},
    {PassiveType::ApplyBuffOnKnockDown, Make<BuffsOnKnockdown>},
    {PassiveType::On60FrameStatusDown, Make<StatsGrowWithTime<Direction::Down>>},
    {PassiveType::On60FrameStatusUp, Make<StatsGrowWithTime<Direction::Up>>},
    {PassiveType::BuffStackPassive, Make<StackableBuffs>},
    {PassiveType::OnSameSideDeath, Make<StatsUntilDeaths<Whom::SameSide>>},
    {PassiveType::OnOtherSideDeath, Make<StatsUntilDeaths<Whom::OtherSide>>},
    {PassiveType::FrontLineOnBattleBegin, Make<StatsAtBattleBegin<OnLine<true>>>},
    {PassiveType::RearLineOnBattleBegin, Make<StatsAtBattleBegin<OnLine<false>>>},
    {PassiveType::StackStatOnDebuff, Make<StatsGrowWithBuffs<Buff::kBeneficial>>},
    {PassiveType::StackStatOnBuff, Make<StatsGrowWithBuffs<Buff::kHarmful>>},
    {PassiveType::StackStatOnDamaged, Make<StatsGrowWithHits>},
    {PassiveType::StackStatOnTotalDamaged, Make<StatsGrowWithTotalDamage>},
    {PassiveType::HalvenorOnBattleBegin, Make<StatsAtBattleBegin<OfRealm<RealmType::Halvenor>>>},
    {PassiveType::VozivOnBattleBegin, Make<StatsAtBattleBegin<OfRealm<RealmType::Voziv>>>},
    {PassiveType::DaruZedOnBattleBegin, Make<StatsAtBattleBegin<OfRealm<RealmType::Daruzed>>>},
    {PassiveType::OutlawOnBattleBegin, Make<StatsAtBattleBegin<OfRealm<RealmType::Outlaw>>>},
    {PassiveType::BlowTypeOnBattleBegin, Make<StatsAtBattleBegin<OfAttackType<AttackType::Blow>>>},
    {PassiveType::CutTypeOnBattleBegin, Make<StatsAtBattleBegin<OfAttackType<AttackType::Cut>>>},
    {PassiveType::OnBattleBegin, Make<StatsAtBattleBegin<Once>>},
    {PassiveType::OnBattleBeginSameSideAll, Make<StatsForSide<Whom::SameSide>>},
    {PassiveType::OnBattleBeginOtherSideAll, Make<StatsForSide<Whom::OtherSide>>},
    {PassiveType::IncreaseRageSameSideAllOn60Frame, Make<RageForSameSide>},
    {PassiveType::BonusDamageToSkillLowerDefenderRemainHP, Make<BonusDamageByHP<WhoseHP::Defender, StrongWhen::LowHP>>},
    {PassiveType::BonusDamageToSkillHigherDefenderRemainHP,
     Make<BonusDamageByHP<WhoseHP::Defender, StrongWhen::HighHP>>},
    {PassiveType::BonusDamageToSkillLowerOwnerRemainHP, Make<BonusDamageByHP<WhoseHP::Owner, StrongWhen::LowHP>>},
    {PassiveType::BonusDamageToSkillHigherOwnerRemainHP, Make<BonusDamageByHP<WhoseHP::Owner, StrongWhen::HighHP>>},
    {PassiveType::ChangeLevelOnTotalDamaged, Make<LevelGrowsWithTotalDamage>},
};

}  // namespace

std::unique_ptr<PassiveSkill> CreatePassiveSkill(BattleCharacter& owner, const PassiveData& row) {
  const auto kind = std::find_if(std::begin(kPassiveKinds), std::end(kPassiveKinds),
                                 [&](const PassiveKind& known) { return known.Type == row.Type; });
  // A type without an entry gets the plain base class, whose hooks do nothing, so the caller need
  // not test for null. Owner and row are kept by reference and must outlive the passive.
  return kind != std::end(kPassiveKinds) ? kind->Maker(owner, row) : Make<PassiveSkill>(owner, row);
}

}  // namespace game::battle
