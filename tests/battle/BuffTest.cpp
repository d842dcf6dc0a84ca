/*
 * Checks how buffs come into force, compete, work and end on a single fighter. The fixture writes
 * its rows in the constructor, because SetUp() creates the first fighter and with it loads the
 * data. Tests give buffs from Caster to Owner and mostly advance them by calling the buff check
 * directly, so no fighter moves or attacks meanwhile. Results are read from stats, HP and the
 * strengths and times in the log.
 */
#include "Battlefield.h"
#include "battle/Buff.h"
#include "gamedata/tables/SkillData.h"

class BuffTest : public Battlefield {
 protected:
  // One buff row for each type that the tests use; its id is its type, a rate's is 1000 more.
  BuffTest() {
    Add("BuffData",
        "1 Buff=1 BuffType=1\n 3 Buff=3 BuffType=1\n 5 Buff=5\n 6 Buff=6\n 10 Buff=10 BuffType=1\n 11 Buff=11 "
        "BuffType=1\n"
        "13 Buff=13\n 15 Buff=15 BuffType=1\n 18 Buff=18 BuffType=1\n 51 Buff=51\n 101 Buff=101 StatType=3\n"
        "104 Buff=104 StatType=1\n 129 Buff=129\n 201 Buff=201 StatType=3 BuffType=1\n 229 Buff=229\n"
        "1105 Buff=105 ValueAlgorithm=1\n 1201 Buff=201 StatType=3 ValueAlgorithm=1 BuffType=1");
    Add("SkillData",
        "100 BaseStatus=0 Target=3 RangeX=50 RangeY=50 SkillDamage=1.0 EffectFrame=[1] TotalFrame=9\n"
        "103 BaseStatus=3");
    AddCharacter(2, "SkillList=[100,103]");
  }
  void SetUp() override {
    Owner = &Fighter(1, {0, 0}, 2);
    Caster = &Fighter(2, {500, 0}, 2);
  }

  // The raw pointer is taken before ownership moves to Owner. It tells whether the factory made a
  // buff; null means that it refused.
  Buff* Give(int id, int frames, float value = 0, const Skill* skill = nullptr) {
    auto buff = BuffFactory::Create(skill, *Caster, *Owner, id, frames, value);
    Buff* given = buff.get();
    if (buff) Owner->AddBuff(std::move(buff));
    return given;
  }
  void StepBuffs(int steps) {
    for (int i = 0; i < steps; ++i) Owner->CheckBuff();
  }
  // The strengths of the buffs that came into force or ended, in order.
  std::vector<double> Values(Event type) {
    std::vector<double> values;
    for (const BattleLog& event : Events(type)) values.push_back(event.Value4);
    return values;
  }
  float Atk() const { return Owner->GetCurrentStatValue(StatType::Atk); }

  BattleCharacter* Owner = nullptr;
  BattleCharacter* Caster = nullptr;
};

// The 20 replaces the 10, which waits with its time still running and comes back after ten steps,
// hence the second 10 among the added ones. The 5 is never the strongest, so it is not logged at
// all.
TEST_F(BuffTest, OnlyTheStrongestOfAnIdCountsUntilItEnds) {
  Give(101, 50, 10);
  Give(101, 10, 20);
  Give(101, 50, 5);
  EXPECT_EQ(Atk(), 120);
  StepBuffs(9);
  EXPECT_EQ(Atk(), 120);
  StepBuffs(1);
  EXPECT_EQ(Atk(), 110);
  EXPECT_EQ(Values(Event::AddBuff), (std::vector<double>{10, 20, 10}));
  EXPECT_EQ(Values(Event::RemoveBuff), (std::vector<double>{10, 20}));
}

// Three may count: 10 + 8 + 5 at first, then the 7 pushes out the 5, which gives 100 + 10 + 8 + 7
// = 125.
TEST_F(BuffTest, SeveralOfAnIdCountWhereAPassiveAllowsIt) {
  Owner->BuffStackCount(101) = 3;
  for (const float value : {10.0F, 8.0F, 5.0F, 7.0F}) Give(101, 50, value);
  EXPECT_EQ(Atk(), 125);
  EXPECT_EQ(Values(Event::RemoveBuff), std::vector<double>{5});
}

// The second moves into the place of the first and misses its step.
TEST_F(BuffTest, TwoThatRunOutTogetherEndOneFrameApart) {
  // After five steps 110 is left, so the 20 has ended and the 10 is the one that lasts a step
  // longer.
  Owner->BuffStackCount(101) = 2;
  Give(101, 5, 10);
  Give(101, 5, 20);
  StepBuffs(5);
  EXPECT_EQ(Atk(), 110);
  StepBuffs(1);
  EXPECT_EQ(Atk(), 100);
}

// A duration of 9999 is not counted down, which 20,000 steps prove. The rate halves the sum of
// base and flat bonus: (100 + 10) * 0.5 = 55. The purge takes the 1201, whose BuffType is 1, and
// leaves the 101.
TEST_F(BuffTest, EndlessOnesEndByAPurgeOnly) {
  Give(1201, 9999, 0.5F);
  Give(101, 9999, 10);
  StepBuffs(20'000);
  EXPECT_EQ(Atk(), 55);
  Give(18, 0);  // at once, and of its own polarity only
  StepBuffs(1);
  EXPECT_EQ(Atk(), 110);
  // With a duration the purge stays on its owner and also removes a buff that was given after it.
  Give(18, 100);
  Give(1201, 9999, 0.5F);
  StepBuffs(31);
  EXPECT_EQ(Atk(), 110);
  EXPECT_NE(Owner->HasBuff(BuffType::RemoveBuff), nullptr);
}

// A second buff 1 adds no log entry. Under buff 13 the 201 of BuffType 1 is refused while the 101
// passes, so attack is 105 and not 110.
TEST_F(BuffTest, IsRefusedByTheShieldedByBossesAndWhereOneIsEnough) {
  Give(1, 10);
  Give(1, 10);
  EXPECT_EQ(Events(Event::AddBuff).size(), 1U);
  Give(13, 10);
  Give(201, 10, 5);
  Give(101, 10, 5);
  EXPECT_EQ(Atk(), 105);
  Caster->IsBossType = true;
  // Give() works on Owner, so the swap makes the boss the one who receives.
  std::swap(Owner, Caster);
  Give(15, 10);
  Give(10, 10);
  EXPECT_EQ(Owner->State, CharacterState::Idle);
  EXPECT_EQ(Owner->HasBuff(BuffType::Seduction), nullptr);
}

// The generator must advance even when the chance is 0 and no buff results, or later rolls of the
// battle would shift. A chance of 1.1 succeeds whatever is rolled.
TEST_F(BuffTest, OfChanceRollsWhateverComesOfIt) {
  const auto before = Manager().Random;
  EXPECT_EQ(Give(11, 10, 0), nullptr);
  EXPECT_FALSE(before == Manager().Random);
  EXPECT_NE(Give(11, 10, 1.1F), nullptr);
  EXPECT_TRUE(Owner->IsBlind);
  StepBuffs(10);
  EXPECT_FALSE(Owner->IsBlind);
}

// Half of 1000 HP becomes half of 1600, which is 800, and half of 1000 again at the end.
TEST_F(BuffTest, OnHPKeepsTheShareOfIt) {
  Owner->SetCurrentHP(500);
  Give(104, 5, 600);
  EXPECT_EQ(Owner->MaxHP(), 1600);
  EXPECT_EQ(Owner->CurrentHP(), 800);
  StepBuffs(5);
  EXPECT_EQ(Owner->CurrentHP(), 500);
}

// One buff of type 105 raises two stats by the rate: 100 * 1.5 = 150 for each, and both must
// return to 100.
TEST_F(BuffTest, OnBothDefencesChangesEach) {
  constexpr StatType kDefences[] = {StatType::BlowDef, StatType::SlashDef};
  for (const StatType defence : kDefences) Owner->AddStat(StatLayer::Equipment, defence, 100, false);
  Give(1105, 5, 0.5F);
  for (const StatType defence : kDefences) EXPECT_EQ(Owner->GetCurrentStatValue(defence), 150);
  StepBuffs(5);
  for (const StatType defence : kDefences) EXPECT_EQ(Owner->GetCurrentStatValue(defence), 100);
}

// The skill with BaseStatus=3 makes HP the base: 0.1 * 1000 = 100 points. The first 60 leave 40;
// the second uses those up and takes the other 20 from HP. Damage() still reports 60 both times,
// and the buff itself goes at the next step.
TEST_F(BuffTest, BarrierTakesDamageUntilItIsUsedUp) {
  const Skill& byHP = *Caster->SubSkills.back();
  ASSERT_EQ(byHP.LogicData.ID, 103);
  Give(5, 9999, 0.1F, &byHP);
  EXPECT_EQ(Owner->CurrentBarrier, 100);
  EXPECT_EQ(Owner->Damage(60), 60);
  EXPECT_EQ(Owner->CurrentHP(), 1000);
  EXPECT_EQ(Owner->Damage(60), 60);
  EXPECT_EQ(Owner->CurrentHP(), 980);
  StepBuffs(1);
  EXPECT_EQ(Owner->HasBuff(BuffType::Barrier), nullptr);
  EXPECT_EQ(Owner->CurrentBarrier, 0);

  Owner->CurrentBarrier = 5;  // points can outlast their buff
  EXPECT_EQ(Owner->Damage(-10), 0);
  EXPECT_EQ(Owner->CurrentHP(), 980);
}

// Amounts are shared out over the whole ticks of a duration; the last piece may bring one more.
TEST_F(BuffTest, WorksAtEveryTick) {
  Owner->SetCurrentHP(100);
  Give(129, 299, 100);
  Give(51, 300, 0.5F);
  StepBuffs(300);
  EXPECT_EQ(Owner->CurrentRage(), 99);
  EXPECT_EQ(Owner->CurrentHP(), 100 + 10 * 5);
  // With a duration of 0 the whole amount is taken at once: 99 - 40 = 59.
  Give(229, 0, 40);
  EXPECT_EQ(Owner->CurrentRage(), 59);
}

// The 90 frames hold three ticks of 100, from the caster's attack at the time of giving. The 5000
// attack added afterwards must not change them.
TEST_F(BuffTest, DamageOverTimeHurtsAsItWasWorkedOutAtFirst) {
  Give(3, 90, 3, Caster->SubSkills.front().get());
  Caster->AddStat(StatLayer::Equipment, StatType::Atk, 5000, false);
  StepBuffs(90);
  const auto ticks = Events(Event::AttackDoT);
  ASSERT_EQ(ticks.size(), 3U);
  EXPECT_EQ(ticks[0].Value1, Caster->BattleID);
  EXPECT_EQ(Owner->CurrentHP(), 1000 - 3 * 100);
}

// A passive gives buffs without a skill: there is nothing to build on.
TEST_F(BuffTest, WithoutASkillHasNoBase) {
  const auto before = Manager().Random;
  Give(3, 90, 3);
  EXPECT_FALSE(before == Manager().Random);
  Give(5, 90, 3);
  StepBuffs(60);
  EXPECT_EQ(Owner->CurrentHP(), 1000);
  EXPECT_EQ(Owner->CurrentBarrier, 0);
}

// The first gives way after 100 of its 500 frames and reports 400 left; the purged one reports -1.
TEST_F(BuffTest, ThatOnlyCountedDownTellsItsTrueTimeWhenItGivesWayOrIsPurged) {
  Give(201, 500, 10);
  StepBuffs(100);
  Give(201, 500, 20);
  StepBuffs(100);
  Give(18, 0);
  StepBuffs(1);
  const auto ended = Events(Event::RemoveBuff);
  ASSERT_EQ(ended.size(), 2U);
  EXPECT_EQ(ended[0].Value3, 400);
  EXPECT_EQ(ended[1].Value3, -1);
}

// The 5 frames of the 101 stand still during the 20 frames out of battle and run only afterwards.
TEST_F(BuffTest, OutOfBattleStopsAllOthers) {
  Give(101, 5, 10);
  Give(10, 20);
  EXPECT_EQ(Owner->State, CharacterState::BattleOut);
  StepBuffs(20);
  EXPECT_EQ(Owner->State, CharacterState::Idle);
  EXPECT_EQ(Atk(), 110);
  StepBuffs(5);
  EXPECT_EQ(Atk(), 100);
}

TEST_F(BuffTest, SeductionEndsWithItsSeducer) {
  Give(15, 9999);
  StepBuffs(5);
  EXPECT_NE(Owner->HasBuff(BuffType::Seduction), nullptr);
  Caster->State = CharacterState::Dead;
  StepBuffs(1);
  EXPECT_EQ(Owner->HasBuff(BuffType::Seduction), nullptr);
}

// A seduced hero is on his way to a friend when the last enemy falls. The friend is stunned, so that the battle goes on
// until its time is over.
TEST_F(BuffTest, CostsTheWinnersNeitherABarrierNorAFriendNorTheVictory) {
  BattleCharacter& companion = Fighter(1, {-300, 0});
  companion.State = CharacterState::Stun;
  const Skill* const byAtk = Caster->SubSkills.front().get();
  // The barriers hold 1 * 100 and 2 * 100 points. The stronger one takes the 150 damage and ends
  // after 10 frames; the weaker then comes into force with its full 100.
  Give(5, 9999, 1, byAtk);
  Give(5, 10, 2, byAtk);
  Owner->Damage(150);
  Give(15, 9999);
  Step(10);
  EXPECT_EQ(Owner->CurrentBarrier, 100) << "the weaker barrier only waited";
  ASSERT_EQ(Owner->PickedSkill->MainTarget, &companion);
  Caster->Damage(5000);
  while (Manager().Process()) {
  }
  EXPECT_EQ(companion.CurrentHP(), 1000);
  EXPECT_EQ(Manager().WinSide, 1);
}

// Type 6 still yields a buff and a log entry, whereas id 999 has no row and yields neither.
TEST_F(BuffTest, OfAnUnknownTypeIsCarriedAndOfAnUnknownIdIsNot) {
  EXPECT_NE(Give(6, 10), nullptr);
  EXPECT_EQ(Give(999, 10), nullptr);
  EXPECT_EQ(Events(Event::AddBuff).size(), 1U);
}
