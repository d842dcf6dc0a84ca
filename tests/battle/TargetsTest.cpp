/*
 * Checks whom a fighter aims at and how it gets there. The first tests set up a few fighters and
 * ask the manager directly by rule, job or distance; the later ones go through skills, buffs and
 * whole walks. Expected answers are compared by address, so the order in which the fighters are
 * made matters wherever two are equal.
 */
#include "Battlefield.h"
#include "battle/Buff.h"

class TargetsTest : public Battlefield {
 protected:
  // For rules that give an answer, if only nullptr for nobody; value() throws when the rule itself
  // is not handled, as with None.
  BattleCharacter* Find(SkillTargetType rule, BattleCharacter& finder, bool sameSide = false) {
    return Manager().FindByRule(rule, finder, sameSide).value();
  }
};

TEST_F(TargetsTest, TakesTheEarlierOfTwoEquals) {
  BattleCharacter& finder = Fighter(1, {0, 0});
  BattleCharacter& first = Fighter(2, {100, 0});
  Fighter(2, {-100, 0});
  Step();
  // Both are 100 away with equal life and attack. Nearest and farthest alike keep the first one
  // found, so only a strictly better one replaces it.
  EXPECT_EQ(Manager().FindNearestTarget(finder, false), &first);
  EXPECT_EQ(Manager().FindFarthestTarget(finder, false), &first);
  EXPECT_EQ(Find(SkillTargetType::LowLife, finder), &first);
  EXPECT_EQ(Find(SkillTargetType::HighAtk, finder), &first);
}

TEST_F(TargetsTest, AnswersTheSeekerItselfOnlyWhereItIsAllowed) {
  BattleCharacter& alone = Fighter(1, {0, 0});
  Step();
  EXPECT_EQ(Manager().FindNearestTarget(alone, true), &alone);
  EXPECT_EQ(Manager().FindJobType(alone, JobType::Healer, true), nullptr);
  // The rule Nearest leaves out the seeker, though FindNearestTarget above returns it; LowLife
  // lets it count. None gives no value at all, which is not the same as finding nobody.
  EXPECT_EQ(Find(SkillTargetType::Nearest, alone, true), nullptr);
  EXPECT_EQ(Find(SkillTargetType::LowLife, alone, true), &alone);
  EXPECT_EQ(Manager().FindByRule(SkillTargetType::None, alone, true), std::nullopt);
}

TEST_F(TargetsTest, ComparesLifeInWholePercents) {
  BattleCharacter& finder = Fighter(1, {0, 0});
  BattleCharacter& higher = Fighter(2, {100, 0});
  BattleCharacter& lower = Fighter(2, {200, 0});
  Step();
  higher.SetCurrentHP(334);
  lower.SetCurrentHP(333);
  // 334 and 333 of 1000 are both 33 percent, so they tie and the earlier one wins in spite of its
  // higher life.
  EXPECT_EQ(Find(SkillTargetType::LowLife, finder), &higher);
}

TEST_F(TargetsTest, PicksByJobAndOtherwiseAnybody) {
  AddCharacter(2, "Job=5");
  BattleCharacter& finder = Fighter(1, {0, 0});
  Fighter(2, {100, 0});
  BattleCharacter& healer = Fighter(2, {200, 0}, 2);
  Step();
  EXPECT_EQ(Manager().FindJobType(finder, JobType::Healer, false), &healer);
  // No defender is there, so anybody will do. The lone seeker above got nullptr because there was
  // nobody else.
  EXPECT_NE(Manager().FindJobType(finder, JobType::Defender, false), nullptr);
}

// The line lists keep their dead, and so does the rule that picks from them.
TEST_F(TargetsTest, MayNameADeadMemberOfALine) {
  BattleCharacter& finder = Fighter(1, {0, 0});
  BattleCharacter& dead = Fighter(2, {100, 0}, kPlain, 0);
  BattleCharacter& living = Fighter(2, {200, 0}, kPlain, 3);
  Step();
  dead.State = CharacterState::Dead;
  EXPECT_EQ(Find(SkillTargetType::Front, finder), &dead);
  EXPECT_EQ(Find(SkillTargetType::Rear, finder), &living);
  EXPECT_EQ(Find(SkillTargetType::Nearest, finder), &living);
}

TEST_F(TargetsTest, FollowsATauntAndASeduction) {
  Add("SkillData", "100 Target=3 RangeX=30 RangeY=30\n 200 Target=3 TargetClass=1");
  Add("BuffData", "1 Buff=1\n 15 Buff=15");
  AddCharacter(2, "SkillList=[100,200]");
  BattleCharacter& user = Fighter(1, {0, 0}, 2);
  BattleCharacter& friendly = Fighter(1, {50, 0});
  BattleCharacter& near = Fighter(2, {100, 0});
  BattleCharacter& taunter = Fighter(2, {300, 0});
  Step();
  Skill& attack = *user.SubSkills[0];
  Skill& help = *user.SubSkills[1];
  EXPECT_EQ(attack.FindSkillMainTarget(), &near);
  user.AddBuff(BuffFactory::Create(nullptr, taunter, user, 1, 100, 0));
  // The taunt outweighs the distance, 300 against 100, but only for the skill aimed at enemies,
  // and it ends with the taunter's death even while the buff is still there.
  EXPECT_EQ(attack.FindSkillMainTarget(), &taunter);
  EXPECT_EQ(help.FindSkillMainTarget(), &friendly);
  taunter.State = CharacterState::Dead;
  EXPECT_EQ(attack.FindSkillMainTarget(), &near);

  user.AddBuff(BuffFactory::Create(nullptr, near, user, 15, 100, 0));
  // A seduction swaps the sides for both skills: the attack goes to the friend and the help to the
  // enemy.
  EXPECT_EQ(attack.FindSkillMainTarget(), &friendly);
  EXPECT_EQ(help.FindSkillMainTarget(), &near);
  user.FindMainTarget();
  EXPECT_EQ(user.MainTarget, &friendly);
}

TEST_F(TargetsTest, TakesSoManyFurtherTargets) {
  BattleCharacter& user = Fighter(1, {0, 0});
  BattleCharacter& main = Fighter(2, {100, 0});
  BattleCharacter& far = Fighter(2, {300, 0});
  BattleCharacter& near = Fighter(2, {200, 0});
  Step();
  // With includeMain false the main target takes one of the places: a count of 3 gives two others,
  // 2 gives one, and 1 gives none and draws no number. With true it competes like the rest, and 9
  // gives just the three there are.
  const auto take = [&](SkillTargetType rule, int count, bool includeMain) {
    return Manager().GetAdditionalSkillTargets(user, &main, SkillType::EnemyTargetSkill, rule, count, includeMain);
  };
  using Characters = std::vector<BattleCharacter*>;
  EXPECT_EQ(take(SkillTargetType::Nearest, 3, false), (Characters{&near, &far}));
  EXPECT_EQ(take(SkillTargetType::Nearest, 2, false), (Characters{&near}));
  EXPECT_EQ(take(SkillTargetType::Farthest, 2, true), (Characters{&far, &near}));
  EXPECT_EQ(take(SkillTargetType::Random, 9, true).size(), 3U);

  const auto before = Manager().Random;
  EXPECT_TRUE(take(SkillTargetType::Random, 1, false).empty());
  EXPECT_EQ(Manager().Random, before);
}

TEST_F(TargetsTest, StaysInsideTheFieldUnlessItFlies) {
  BattleCharacter& fighter = Fighter(1, {990, 0});
  Manager().Move(fighter, {50, 5});
  // 990 + 50 is cut to the edge at 1000; while running in, the same step does lead outside, to
  // 1050.
  EXPECT_EQ(fighter.Position, (Vector2{1000, 5}));
  fighter.State = CharacterState::RunAppear;
  Manager().Move(fighter, {50, 0});
  EXPECT_EQ(fighter.Position, (Vector2{1050, 5}));
}

TEST_F(TargetsTest, WalksSlantedAndThenStraightIntoRange) {
  Add("SkillData", "100 TotalFrame=10 Target=3 RangeX=30 RangeY=30 CooldownFrame=0");
  AddCharacter(2, "SkillList=[100]");
  BattleCharacter& walker = Fighter(1, {0, 0}, 2);
  BattleCharacter& target = Fighter(2, {300, 400});
  // The way of 500 is walked at 5 a frame, so 90 frames cover 450 and end at (270, 360). There x
  // is within 30 of the target but y is still 40 off; two frames straight up reach 370, and the
  // third starts the skill.
  Step(90);
  EXPECT_EQ(walker.State, CharacterState::Move);
  EXPECT_NEAR(walker.Position.x, 270, 0.01);
  EXPECT_NEAR(walker.Position.y, 360, 0.01);
  Step(3);
  EXPECT_NEAR(walker.Position.y, 370, 0.01);
  EXPECT_EQ(walker.State, CharacterState::UseSkill);
  EXPECT_EQ(walker.MainTarget, &target);
}

TEST_F(TargetsTest, RunsInWithinItsHundredSteps) {
  AddCharacter(2, "MoveSpeed=3.0");
  TempCharacterInfo info;
  info.SetDataID(2);
  info.SetGrade(1);
  BattleCharacter& runner = *Manager().CreateCharacterFromOutside(info, 1, {-150, -110}, 1);
  EXPECT_EQ(info.Level(), 1);  // a fighter has at least that
  // The start lies 100 steps of 3 behind the place given: -150 - 300 = -450. So step 99 still runs
  // and step 100 arrives exactly.
  EXPECT_EQ(runner.Position, (Vector2{-450, -110}));
  runner.RunAppearTargetPosition = runner.BattleStartPosition;
  runner.State = CharacterState::RunAppear;
  Step(99);
  EXPECT_EQ(runner.State, CharacterState::RunAppear);
  Step();
  EXPECT_EQ(runner.Position, (Vector2{-150, -110}));
  EXPECT_NE(runner.State, CharacterState::RunAppear);
}
