/*
 * Checks what passive skills do at the start of a battle, over time, on hits, on deaths and on
 * state changes. Tests write passive and skill rows, create the owner, and then either step the
 * battle or call a hook of the passive directly. The effect is mostly read from attack, which is
 * 100 for the fighters here unless a test says otherwise. The owner's creation loads the data when
 * it is the first fighter, so extra rows have to be added before it.
 */
#include "Battlefield.h"
#include "battle/Buff.h"
#include "gamedata/LogicDataManager.h"
#include "gamedata/tables/SkillData.h"

class PassiveTest : public Battlefield {
 protected:
  // Buff 1 raises attack and buff 2 the maximum HP; buff 3 raises attack too, but has BuffType 1.
  PassiveTest() { Add("BuffData", "1 Buff=101 StatType=3\n 2 Buff=104 StatType=1\n 3 Buff=201 StatType=3 BuffType=1"); }

  // A left fighter with one passive, in slot 0.
  BattleCharacter& WithPassive(const std::string& columns, const std::string& ownerColumns = "") {
    Add("PassiveData", "7 " + columns);
    // Skills 4560 and 4570 are for passives that name a group: 4560 belongs to group 456, 4570
    // does not.
    Add("SkillData", "100 SkillKind=3 Passive1=7\n 4560 SkillDamage=1.0 TargetCount=1\n 4570 SkillDamage=1.0");
    AddCharacter(2, "SkillList=[100] " + ownerColumns);
    return Fighter(1, {0, 0}, 2, 0);
  }
  static float Atk(const BattleCharacter& fighter) { return fighter.GetCurrentStatValue(StatType::Atk); }
  static PassiveSkill& PassiveOf(const BattleCharacter& fighter) { return *fighter.PassiveSkills.front(); }
  // Sets NextState instead of State, so the death takes place inside a step, where passives can
  // respond to it.
  void Bury(BattleCharacter& fighter) {
    fighter.NextState = CharacterState::Dead;
    Step();
  }
};

TEST_F(PassiveTest, GivesItsStatsAtTheStartToWhomItFits) {
  struct Case {
    int Type;
    int Times;  // how often its 10 attack are given
  };
  // The owner and two friends share Realm 2 and AtkType 1, and types 112 and 121 count those
  // three. The friend of character 4 differs in both, and the enemy of character 3 is left out, or
  // the count would be four. Type 999 is unknown and gives nothing.
  const std::vector<Case> cases{{131, 1}, {81, 1}, {82, 0}, {112, 3}, {111, 0}, {121, 3}, {122, 1}, {71, 1}, {999, 0}};
  // Each case gets its own number for passive and character, and ten times that for the skill. The
  // rows of all cases are written before the first fighter exists.
  int id = 50;
  for (const Case& each : cases) {
    const std::string text = std::to_string(id++);
    Add("PassiveData", text + " Buff1=1 BuffValue1=10.0 Value1=2.0 Type=" + std::to_string(each.Type));
    Add("SkillData", text + "0 SkillKind=3 Passive1=" + text);
    AddCharacter(std::stoi(text), "Realm=2 AtkType=1 SkillList=[" + text + "0]");
  }
  AddCharacter(3, "Realm=2 AtkType=1");
  AddCharacter(4, "Realm=3 AtkType=0");
  id = 50;
  for (const Case& each : cases) {
    // Starts afresh for each case; friends left from an earlier one would raise the counts.
    Manager().Initialize();
    const BattleCharacter& owner = Fighter(1, {0, 0}, id++, 0);
    for (const int friendId : {3, 3, 4}) Fighter(1, {0, 0}, friendId);
    Fighter(2, {900, 0}, 3);
    Step();
    EXPECT_EQ(Atk(owner), static_cast<float>(100 + 10 * each.Times)) << "type " << each.Type;
  }
}

// The friend's maximum doubles to 2000 and his 500 HP keep their share, so he has 1000. The
// owner's death takes both back.
TEST_F(PassiveTest, OfAWholeSideLastsAsLongAsItsOwner) {
  BattleCharacter& owner = WithPassive("Type=132 Buff1=2 BuffValue1=1000.0");
  BattleCharacter& friendly = Fighter(1, {0, 0});
  const BattleCharacter& enemy = Fighter(2, {900, 0});
  friendly.SetCurrentHP(500);
  Step();
  EXPECT_EQ(friendly.CurrentHP(), 1000);
  EXPECT_EQ(enemy.MaxHP(), 1000);
  Bury(owner);
  EXPECT_EQ(friendly.MaxHP(), 1000);
  EXPECT_EQ(friendly.CurrentHP(), 500);
}

TEST_F(PassiveTest, OfTheOtherSideSparesItsOwn) {
  BattleCharacter& owner = WithPassive("Type=133 Buff1=1 BuffValue1=-10.0");
  const BattleCharacter& friendly = Fighter(1, {0, 0});
  const BattleCharacter& enemy = Fighter(2, {900, 0});
  Step();
  EXPECT_EQ(Atk(friendly), 100);
  EXPECT_EQ(Atk(enemy), 90);
  Bury(owner);
  EXPECT_EQ(Atk(enemy), 100);
}

// The death of an enemy does not count, that of one friend reaches Value1 and ends the bonus. The
// second enemy leaves the other side a fighter when the first is buried.
TEST_F(PassiveTest, ForTheStartEndsWithSoManyDeaths) {
  const BattleCharacter& owner = WithPassive("Type=71 Buff1=1 BuffValue1=10.0 Value1=1.0");
  BattleCharacter& friendly = Fighter(1, {0, 0});
  BattleCharacter& enemy = Fighter(2, {900, 0});
  Fighter(2, {900, 0});
  Bury(enemy);
  EXPECT_EQ(Atk(owner), 110);
  Bury(friendly);
  EXPECT_EQ(Atk(owner), 100);
}

// The limit is inclusive: 500 of 1000 HP is exactly the share of 0.5 and helps, 501 does not.
TEST_F(PassiveTest, HelpsAtLowHP) {
  BattleCharacter& owner = WithPassive("Type=31 Buff1=1 BuffValue1=10.0 Value1=0.5");
  owner.SetCurrentHP(500);
  Step();
  EXPECT_EQ(Atk(owner), 110);
  owner.SetCurrentHP(501);
  Step();
  EXPECT_EQ(Atk(owner), 100);
}

// Attack is read in frames 1, 60, 120 and 180. The passive takes 10 away at first and 5 more with
// each second: 10, 15, then 17 instead of 20, because Value2 caps it.
TEST_F(PassiveTest, GrowsWithTimeUpToItsCap) {
  const BattleCharacter& owner = WithPassive("Type=51 Buff1=1 BuffValue1=10.0 Value1=5.0 Value2=17.0");
  std::vector<float> attack;
  for (int second = 0; second < 4; ++second) {
    Step(second == 0 ? 1 : second == 1 ? 59 : 60);
    attack.push_back(Atk(owner));
  }
  EXPECT_EQ(attack, (std::vector<float>{90, 85, 83, 83}));
}

// The buffs are given with value 0, so the bonus comes from the passive alone. A single one would
// bring 10; more of them stop at Value1, which is 15.
TEST_F(PassiveTest, GrowsWithBuffsOfItsKind) {
  BattleCharacter& owner = WithPassive("Type=91 Buff1=1 BuffValue1=10.0 Value1=15.0");
  for (const int buffId : {2, 3, 3, 3}) owner.AddBuff(BuffFactory::Create(nullptr, owner, owner, buffId, 9, 0));
  EXPECT_EQ(Atk(owner), 115);
}

// The 2.9 is cut down to 2. A count that is already higher stays, so buff 2 keeps its 5.
TEST_F(PassiveTest, LetsSeveralBuffsOfAnIdCount) {
  BattleCharacter& owner = WithPassive("Type=61 Buff1=1 Buff2=2 Value1=2.9");
  owner.BuffStackCount(2) = 5;  // a more generous one has been asked before
  Step();
  EXPECT_EQ(owner.BuffStackCount(1), 2);
  EXPECT_EQ(owner.BuffStackCount(2), 5);
}

// Every hook is called, although one has answered already: each may change stats or roll dice.
TEST_F(PassiveTest, AllAreAskedWhenTheirOwnerIsHit) {
  // The skill lists passive 8 twice, so the owner has two alike. If asking stopped at the first
  // answer, attack would be 110 instead of 120.
  Add("PassiveData", "8 Type=101 Buff1=1 BuffValue1=10.0 Value1=100.0");
  Add("SkillData", "200 SkillKind=3 Passive1=8 Passive2=8\n 300 SkillDamage=1.0 Target=3");
  AddCharacter(3, "SkillList=[200]");
  AddCharacter(4, "SkillList=[300]");
  BattleCharacter& attacker = Fighter(1, {0, 0}, 4);
  BattleCharacter& owner = Fighter(2, {0, 0}, 3);
  Manager().Attack(attacker, owner, *attacker.SubSkills.front(), true, {});
  EXPECT_EQ(Atk(owner), 120);
}

// The enemies differ only in their slots. The hit on slot 1 is made with 100 + 50 attack, the one
// on slot 2 with 100, and nothing of the loan is left afterwards.
TEST_F(PassiveTest, LendsStatsForOneHit) {
  Add("PassiveData", "8 Type=21 Buff1=1 BuffValue1=50.0");
  Add("SkillData", "200 SkillKind=3 Passive1=8\n 300 SkillDamage=1.0 Target=3");
  AddCharacter(3, "SkillList=[200,300]");
  BattleCharacter& attacker = Fighter(1, {0, 0}, 3);
  BattleCharacter& front = Fighter(2, {0, 0}, kPlain, 1);
  BattleCharacter& rear = Fighter(2, {0, 0}, kPlain, 2);
  for (BattleCharacter* enemy : {&front, &rear}) {
    Manager().Attack(attacker, *enemy, *attacker.SubSkills.front(), true, {});
  }
  EXPECT_EQ(front.CurrentHP(), 850);
  EXPECT_EQ(rear.CurrentHP(), 900);
  EXPECT_EQ(Atk(attacker), 100);
}

TEST_F(PassiveTest, FavoursSkillsOfItsGroup) {
  struct Case {
    int Type;
    int Bonus;  // of 500 at most, by the HP of the enemy (a quarter) or the owner (four tenths)
  };
  // Types 141 and 143 grow as HP falls: 500 * (1 - 0.25) = 375 and 500 * (1 - 0.4) = 300. Types
  // 142 and 144 grow with HP: 500 * 0.25 = 125 and 500 * 0.4 = 200.
  const std::vector<Case> cases{{141, 375}, {142, 125}, {143, 300}, {144, 200}};
  for (const Case& each : cases) {
    const std::string type = std::to_string(each.Type);
    Add("PassiveData", type + " Value1=456.0 Value4=0.5 Type=" + type);
    Add("SkillData", type + "0 SkillKind=3 Passive1=" + type);
    AddCharacter(each.Type, "SkillList=[" + type + "0]");
  }
  Add("SkillData", "4560 SkillDamage=1.0\n 4570 SkillDamage=1.0");
  BattleCharacter& enemy = Fighter(2, {0, 0});
  enemy.SetCurrentHP(250);
  const auto& skills = *Manager().Data().SkillDataStorage();
  for (const Case& each : cases) {
    BattleCharacter& owner = Fighter(1, {0, 0}, each.Type);
    owner.SetCurrentHP(400);
    int damage = 100;
    PassiveOf(owner).OnAttackDamageAdjuster(enemy, 1000, *skills.GetSkillData(4570), damage);
    EXPECT_EQ(damage, 100) << each.Type;
    PassiveOf(owner).OnAttackDamageAdjuster(enemy, 1000, *skills.GetSkillData(4560), damage);
    EXPECT_EQ(damage, 100 + each.Bonus) << each.Type;
  }
}

TEST_F(PassiveTest, PunchesWithLuck) {
  Add("GameConstants", "PunchPassiveValue1=2.0 PunchPassiveValue2=100");
  const BattleCharacter& owner = WithPassive("Type=1 Value2=456.0");
  BattleCharacter& enemy = Fighter(2, {0, 0});
  const auto& skills = *Manager().Data().SkillDataStorage();
  // A copy of the generator foretells the roll: if it gave 300, the damage would be (2 + 3) * 100
  // = 500. Comparing the two generators at the end shows that one roll was spent, and none on the
  // skill outside the group.
  BattleRandomGenerator expected = Manager().Random;
  int damage = 100;
  PassiveOf(owner).OnAttackDamageAdjuster(enemy, 1000, *skills.GetSkillData(4570), damage);
  EXPECT_EQ(damage, 100);
  PassiveOf(owner).OnAttackDamageAdjuster(enemy, 1000, *skills.GetSkillData(4560), damage);
  EXPECT_EQ(damage, (2 + expected.Range(100, 1000) / 100) * 100);
  EXPECT_EQ(Manager().Random, expected);
}

// Damage adds up to 900, 2500 and 3400, and each full 1000 is one stack. The third stack would
// make 30 attack, but Value1 holds the bonus at 25; the stack count itself goes on to 3.
TEST_F(PassiveTest, GrowsWithTheDamageThatABossHasTaken) {
  const BattleCharacter& owner = WithPassive("Type=102 Buff1=1 BuffValue1=10.0 Value1=25.0 Value3=1000.0");
  for (const auto& [damage, stack, attack] : {std::tuple{900, 0, 100.0F}, {1600, 2, 120.0F}, {900, 3, 125.0F}}) {
    EXPECT_EQ(PassiveOf(owner).OnDamagedValue(damage).NewStackCount, stack);
    EXPECT_EQ(Atk(owner), attack);
  }
}

// The boss starts at level 1 and rises by one for each full 1000 of damage in total: 2500 makes
// level 3, 5000 makes level 6. The last digit of his attack shows the level. The cap of 3 stops
// further rises once it is reached, so the third hit changes nothing.
TEST_F(PassiveTest, RaisesTheLevelOfABossByItsDamage) {
  for (const int level : {2, 3, 4, 5, 6}) {
    Add("CharacterLevelDataModified", std::to_string(level) + " Atk=" + std::to_string(level) + ".0");
  }
  Add("StatusDataModified", "5 HPConst=1000.0 AtkConst=100.0 ATKCoef=1.0");
  Add("CharacterStrengthenDataModified", "2 GradeStatCoefficient=1.0");
  Add("CharacterDataModified", "5 Targetable=1 SkillList=[100]");
  WithPassive("Type=151 Value1=3.0 Value3=1000.0");
  // Built by hand, because Fighter() creates grade 1 and this boss needs grade 2.
  TempCharacterInfo info;
  info.SetDataID(5);
  info.SetGrade(2);
  info.SetLevel(1);
  BattleCharacter& boss = *Manager().CreateCharacter(info, 2, {}, -1);
  boss.SetCurrentHPToMax();
  const auto stackAfter = [&](int damage) { return PassiveOf(boss).OnDamagedValue(damage).NewStackCount; };
  EXPECT_EQ(stackAfter(2500), 2);
  EXPECT_EQ(Atk(boss), 303);  // level 3
  EXPECT_EQ(stackAfter(2500), 5);
  EXPECT_EQ(Atk(boss), 306);  // one step may pass the cap
  EXPECT_EQ(stackAfter(2500), 5);
  EXPECT_EQ(Atk(boss), 306);
}

TEST_F(PassiveTest, GivesBuffsWhenItsOwnerIsKnockedDown) {
  BattleCharacter& owner = WithPassive("Type=41 Buff1=1 BuffValue1=10.0 Buff2=99 Value1=1.0 Value2=0.5");
  owner.ChangeState(CharacterState::Knockdown);
  EXPECT_EQ(Atk(owner), 110);
  EXPECT_EQ(owner.HasBuff(BuffType::StatUpAtk)->RemainFrame, 30);
}

// Nobody here has an attacking skill, so the 12 rage can come from the passive alone.
TEST_F(PassiveTest, SharesRageWithItsSide) {
  WithPassive("Type=135 Value1=12.0");
  const BattleCharacter& friendly = Fighter(1, {0, 0});
  const BattleCharacter& enemy = Fighter(2, {900, 0});
  Step(60);
  EXPECT_EQ(friendly.CurrentRage(), 12);
  EXPECT_EQ(enemy.CurrentRage(), 0);
}
