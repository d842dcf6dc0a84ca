/*
 * Strikes single blows through the battle manager, without running frames, and checks damage,
 * events, states and the count of random draws. A test writes its skill as table columns, places
 * enemies around one attacker at the origin and calls the attack directly. With plain fighters of
 * 100 attack and 1000 HP and a skill factor of 1.0 a blow costs 100 HP, and the expected numbers
 * build on that. Tests of areas must gather the fighters first.
 */
#include "Battlefield.h"
#include "battle/Buff.h"

// One left attacker whose only skill is the row that a test names, and enemies where it wants them.
class AttackTest : public Battlefield {
 protected:
  // The attacker stands at the origin, so these ranges reach to x = 90 and x = -90 with the
  // borders included.
  static constexpr const char* kReach = " Target=3 RangeX=90 RangeY=90 ";

  void SetUp(const std::string& skillColumns, const std::string& attackerColumns = "") {
    // The parentheses join kReach to a string first, as two character pointers cannot be added.
    // The test's columns come last, so that a "SkillDamage=0.0" among them replaces the 1.0.
    Add("SkillData", "100 EffectFrame=[1] SkillDamage=1.0" + (kReach + skillColumns));
    AddCharacter(2, "SkillList=[100] " + attackerColumns);
    Attacker = &Fighter(1, {0, 0}, 2);
  }
  // The false marks a flat amount rather than a rate.
  void Raise(BattleCharacter& fighter, StatType stat, float value) {
    fighter.AddStat(StatLayer::Equipment, stat, value, false);
  }
  // The fighter is both the giver and the bearer of the buff.
  void Give(BattleCharacter& fighter, int buffId, float value = 0) {
    fighter.AddBuff(BuffFactory::Create(nullptr, fighter, fighter, buffId, 100, value));
  }
  // The characters of the battle, as if its first frame had begun.
  void Gather() { std::swap(Manager().TotalCharacters, Manager().AddListBeforeProcess); }

  void Attack(BattleCharacter& target, const HitAction& action = {}) {
    Manager().Attack(*Attacker, target, *Attacker->SubSkills.front(), true, action);
  }
  // Replays the draws on a copy of the earlier generator until it equals the present one. The copy
  // must be an earlier state of the same sequence, or the loop has no proper end.
  int DrawsSince(BattleRandomGenerator before) {
    int draws = 0;
    for (; !(before == Manager().Random); ++draws) before.GenerateFloat();
    return draws;
  }

  BattleCharacter* Attacker = nullptr;
};

TEST_F(AttackTest, LosesStrengthToTheDefenceAgainstItsKind) {
  SetUp("");
  Raise(*Attacker, StatType::Atk, 900);
  BattleCharacter& enemy = Fighter(2, {10, 0});
  // The three blows together take 1900 HP, more than a plain fighter has. Raising the stat lifts
  // the limit, and the current HP is then filled up to it.
  Raise(enemy, StatType::HP, 1e6F);
  Raise(enemy, StatType::BlowDef, 1e9F);  // does not help against a cut
  enemy.SetCurrentHPToMax();
  Attack(enemy);
  Raise(enemy, StatType::SlashDef, 200'000);
  Attack(enemy);
  Raise(enemy, StatType::SlashDef, 1e9F);
  Attack(enemy);
  const auto hits = Events(Event::Attack);
  ASSERT_EQ(hits.size(), 3U);
  // 100 of its own and 900 from equipment make 1000. A defence of 200,000 takes a fifth of that,
  // and one of a thousand million takes nine tenths.
  EXPECT_EQ(hits[0].Value5, 1000);
  EXPECT_EQ(hits[1].Value5, 800);
  EXPECT_EQ(hits[2].Value5, 100);  // a tenth always comes through
}

// The order and number of random draws belong to a battle's result.
TEST_F(AttackTest, DrawsAsManyNumbersAsItsOutcomeNeeds) {
  SetUp("HitEffect=[7]");
  BattleCharacter& enemy = Fighter(2, {10, 0});
  Raise(enemy, StatType::HP, 1e6F);
  enemy.SetCurrentHPToMax();
  // Strikes until the wanted outcome turns up and returns the draws of that last blow alone, since
  // the generator is copied anew before each try. An outcome that cannot happen would keep it
  // going for ever.
  const auto drawsUntil = [&](Event outcome) {
    for (;;) {
      const auto before = Manager().Random;
      const std::size_t count = Events(outcome).size();
      Attack(enemy);
      if (Events(outcome).size() > count) return DrawsSince(before);
    }
  };
  EXPECT_EQ(drawsUntil(Event::Attack), 5);
  Raise(enemy, StatType::BlkRatio, 5);  // nine of ten are blocked, never all
  EXPECT_EQ(drawsUntil(Event::AttackBlock), 3);
  EXPECT_EQ(drawsUntil(Event::Attack), 5);
  Raise(enemy, StatType::EvdRatio, 5);  // one of twenty hits, whatever is done
  // A miss costs two draws, a block three and a hit five: the rolls stop as soon as the outcome is
  // settled, and evasion is settled before blocking.
  EXPECT_EQ(drawsUntil(Event::AttackMiss), 2);
  // Takes back the 5 added above. Otherwise nine of ten blows that get past the evasion would
  // still be blocked.
  Raise(enemy, StatType::BlkRatio, -5);
  EXPECT_EQ(drawsUntil(Event::Attack), 5);

  // Damage that rounds to nothing is no event, but its rolls were made.
  Raise(enemy, StatType::EvdRatio, -5);
  Raise(enemy, StatType::DmgReduction, 1);
  const auto before = Manager().Random;
  const std::size_t events = Manager().BattleLogger->battleLogs.size();
  Attack(enemy);
  // One draw fewer than a hit that is logged.
  EXPECT_EQ(DrawsSince(before), 4);
  EXPECT_EQ(Manager().BattleLogger->battleLogs.size(), events);
}

TEST_F(AttackTest, IsSharedWithAProtector) {
  Add("BuffData", "2 Buff=2\n 14 Buff=14");
  SetUp("");
  BattleCharacter& enemy = Fighter(2, {10, 0});
  BattleCharacter& protector = Fighter(2, {500, 0});
  // The protector gives this buff and the enemy bears it. Each takes 50 of the 100 damage, though
  // the protector stands at 500, far out of the skill's reach.
  enemy.AddBuff(BuffFactory::Create(nullptr, protector, enemy, 2, 100, 0));
  Attack(enemy);
  EXPECT_EQ(enemy.CurrentHP(), 950);
  EXPECT_EQ(protector.CurrentHP(), 950);
  Give(enemy, 14);  // what shields the defender shields both
  Attack(enemy);
  EXPECT_EQ(protector.CurrentHP(), 950);
  protector.State = CharacterState::Dead;
  Attack(Fighter(2, {10, 0}));
  EXPECT_EQ(protector.CurrentHP(), 950);
}

TEST_F(AttackTest, HurtsMarkedOnesMoreAndShieldedOnesNot) {
  Add("BuffData", "12 Buff=12\n 16 Buff=16");
  SetUp("");
  BattleCharacter& enemy = Fighter(2, {10, 0});
  Give(enemy, 16, 0.5F);
  Attack(enemy);
  // The mark adds half: 100 * 1.5 = 150.
  EXPECT_EQ(enemy.CurrentHP(), 850);
  Give(enemy, 12);
  Attack(enemy);
  EXPECT_EQ(enemy.CurrentHP(), 850);
  // The shielded blow took no HP, yet it is logged as an attack like the first one.
  EXPECT_EQ(Events(Event::Attack).size(), 2U);
}

TEST_F(AttackTest, ComesBackFromReflectorsAndHealsDrainers) {
  SetUp("");
  BattleCharacter& enemy = Fighter(2, {10, 0});
  Raise(enemy, StatType::DmgReflect, 500);
  Raise(*Attacker, StatType::DmgReduction, 0.2F);
  Raise(*Attacker, StatType::DmgHeal, 0.3F);
  Attack(enemy);
  // Of the 500 reflected, the attacker's own reduction leaves 400, and 0.3 of the 100 dealt heals
  // 30. The heal must come second: at full HP it would be lost, and 600 would remain instead of
  // 630.
  EXPECT_EQ(Attacker->CurrentHP(), 1000 - 400 + 30);
}

// The main target cannot be pushed: the attack ends with the first one that it hits.
TEST_F(AttackTest, OnAnAreaStopsAtTheFirstHitWhenItWouldPushABoss) {
  SetUp("RangeUse=1 RangeType=3 RangeValue=50");
  BattleCharacter& first = Fighter(2, {10, 0});
  BattleCharacter& boss = Fighter(2, {20, 0});
  boss.IsBossType = true;
  Fighter(2, {71, 0});  // out of the area
  // New fighters wait in a list of their own until a frame begins. An area attack looks for its
  // victims among those already in the battle.
  Gather();
  Attack(boss, {HitActionType::Knockback, 10, 10});
  EXPECT_EQ(Events(Event::Attack).size(), 1U);
  EXPECT_EQ(first.State, CharacterState::Idle);
  // With an ordinary main target both are hit, which makes 1 + 2 events, and even the boss beside
  // it is pushed.
  Attack(first, {HitActionType::Knockback, 10, 10});
  EXPECT_EQ(Events(Event::Attack).size(), 3U);
  EXPECT_EQ(first.State, CharacterState::Knockback);
  EXPECT_EQ(boss.State, CharacterState::Knockback);
}

TEST_F(AttackTest, CoversTheAreaOfItsSkillWithItsBorders) {
  struct Case {
    const char* Area;
    std::vector<float> Hit;  // x of those who are hit
  };
  int id = 200;
  // The main target stands at 90 and the attacker at 0. Type 2 with 20 just reaches the enemy at
  // 110, while type 3 with 19 falls one short. The unknown type 9 hits nobody, not even the main
  // target.
  const std::vector<Case> cases{{"RangeType=0", {0, 90}},
                                {"RangeType=1", {-90, 0, 90}},
                                {"RangeType=2 RangeValue=20", {90, 110}},
                                {"RangeType=3 RangeValue=19", {90}},
                                {"RangeType=9 RangeValue=900", {}}};
  for (const Case& each : cases) {
    // Skill and character share one number per case. The second loop counts in the same steps of
    // ten and has to stay in line with this one.
    Add("SkillData", std::to_string(id) + " SkillDamage=1.0 RangeUse=1" + kReach + each.Area);
    AddCharacter(id, "SkillList=[" + std::to_string(id) + "]");
    id += 10;
  }
  id = 200;
  for (const Case& each : cases) {
    // Begins each case with an empty battle, so the attacker has to be created again too.
    Manager().Initialize();
    Attacker = &Fighter(1, {0, 0}, id);
    id += 10;
    std::vector<BattleCharacter*> enemies;
    for (const float x : {-91.0F, -90.0F, 0.0F, 90.0F, 110.0F}) enemies.push_back(&Fighter(2, {x, 0}));
    Gather();
    Attack(*enemies[3]);
    std::vector<float> hit;
    for (const BattleCharacter* enemy : enemies) {
      if (enemy->CurrentHP() < enemy->MaxHP()) hit.push_back(enemy->Position.x);
    }
    EXPECT_EQ(hit, each.Hit) << each.Area;
  }
}

TEST_F(AttackTest, WithoutDamageHitsOnlyWhenItPushes) {
  SetUp("SkillDamage=0.0 HitAction1=5 HitActionStart1=1");
  BattleCharacter& enemy = Fighter(2, {10, 0});
  // Remembered to show that a blow without damage rolls for nothing: the freeze takes hold without
  // a single draw.
  const auto before = Manager().Random;
  Attack(enemy, {HitActionType::Freeze, 10, 0});
  EXPECT_EQ(enemy.State, CharacterState::Freeze);
  EXPECT_EQ(enemy.CurrentHP(), 1000);
  EXPECT_EQ(DrawsSince(before), 0);
}

TEST_F(AttackTest, HealKillsWhoeverIsDyingAlready) {
  SetUp("TargetClass=1");
  BattleCharacter& friendly = Fighter(1, {10, 0});
  friendly.SetCurrentHP(500);
  Skill& skill = *Attacker->SubSkills.front();
  Manager().Heal(*Attacker, friendly, skill, true);
  // The heal is worth as much as a blow: 100 attack times 1.0.
  EXPECT_EQ(friendly.CurrentHP(), 600);
  friendly.SetCurrentHP(0);
  friendly.State = CharacterState::NearDead;
  // On someone near death the same call gives no HP. It asks for the state Dead, which a later
  // frame would put into effect.
  Manager().Heal(*Attacker, friendly, skill, true);
  EXPECT_EQ(friendly.CurrentHP(), 0);
  EXPECT_EQ(friendly.NextState, CharacterState::Dead);
}
