/*
 * Checks what a single use of a skill does, frame by frame: hits, effects, pushes, movement,
 * projectiles, summons and buffs. Each test describes the skill in columns, which are added to
 * common defaults, then steps the battle and compares log frames, positions or states. Rows for
 * projectiles and summons must be added before SetUp(), since it creates the first fighter and so
 * loads the data.
 */
#include "Battlefield.h"

class SkillActionsTest : public Battlefield {
 protected:
  // A left fighter with one skill that is ready at once, and an enemy 30 units to the right.
  void SetUp(const std::string& skillColumns) {
    // A hit does 0.1 * 100 = 10 damage in total. The cooldown of 1000 frames outlasts every test,
    // so the skill is used once.
    Add("SkillData",
        "100 RangeX=90 RangeY=90 SkillDamage=0.1 Target=3 TotalFrame=40 CooldownFrame=1000 " + skillColumns);
    AddCharacter(2, "SkillList=[100]");
    User = &Fighter(1, {0, 0}, 2);
    Enemy = &Fighter(2, {30, 0});
  }
  std::vector<int> FramesOf(Event type) {
    std::vector<int> frames;
    for (const BattleLog& event : Events(type)) frames.push_back(event.Frame);
    return frames;
  }

  BattleCharacter* User = nullptr;
  BattleCharacter* Enemy = nullptr;
};

// Three hits give rage once: 10 * 1.25 = 12.5, rounded to 13, for the user and 5 for the enemy.
TEST_F(SkillActionsTest, GivesRageOnceAUse) {
  SetUp("EffectFrame=[2,4,6]");
  User->AddStat(StatLayer::Equipment, StatType::Rage, 0.25F, false);
  Step(10);
  EXPECT_EQ(User->CurrentRage(), 13);
  EXPECT_EQ(Enemy->CurrentRage(), 5);
  EXPECT_EQ(FramesOf(Event::Attack), (std::vector{2, 4, 6}));
}

// CameraShake goes with EffectFrame entry by entry, so the 0 leaves frame 2 still and the 5 shakes
// in frame 4. The effect ends at 3 + 4 = 7.
TEST_F(SkillActionsTest, ShowsAndEndsItsEffectAndShakesTheCamera) {
  SetUp("EffectFrame=[2,4] CameraShake=[0,5] SkillEffect=77 SkillEffectStart=3 SkillEffectDuration=4");
  Step(10);
  EXPECT_EQ(FramesOf(Event::CreateEffect), std::vector{3});
  EXPECT_EQ(FramesOf(Event::DestroyEffect), std::vector{7});
  EXPECT_EQ(FramesOf(Event::ShakeCamera), std::vector{4});
}

// The hits in frames 2 and 6 must not push; the stun begins in frame 4 and lasts three frames.
TEST_F(SkillActionsTest, PushesInTheFrameOfItsHitActionOnly) {
  SetUp("EffectFrame=[2,4,6] HitAction1=6 HitActionStart1=4 HitActionFrame1=3");
  Step(3);
  EXPECT_EQ(Enemy->State, CharacterState::Idle);
  Step();
  EXPECT_EQ(Enemy->State, CharacterState::Stun);
  Step(3);
  EXPECT_EQ(Enemy->State, CharacterState::Idle);
}

TEST_F(SkillActionsTest, KeepsItsAdditionalTargetsForTheWholeUse) {
  SetUp("EffectFrame=[2,4] TargetCount=2");
  BattleCharacter& second = Fighter(2, {40, 0});
  BattleCharacter& third = Fighter(2, {50, 0});
  Step(3);
  // Now nearer than the second, but the choice was made in frame 2 and must hold for the hit in
  // frame 4.
  third.Position.x = 31;
  Step(3);
  EXPECT_EQ(second.CurrentHP(), 990);  // the effect frames share the damage
  EXPECT_EQ(third.CurrentHP(), 1000);
}

TEST_F(SkillActionsTest, LaunchesProjectilesThatHitOnArrival) {
  AddCharacter(9, "Targetable=0 MoveSpeed=8.0");
  SetUp("EffectFrame=[2] ObjType=1 SkillObj=9");
  User->Stats.Set(StatLayer::Base, StatType::AtkSpeed, 1.5F);  // so 12 units a frame; the effect comes in frame 1
  // Launched in frame 1, it needs three frames for 30 units at 12 a frame, so it arrives in frame
  // 4 and then leaves the list.
  Step(3);
  EXPECT_EQ(FramesOf(Event::Attack), std::vector<int>{});
  ASSERT_TRUE(Manager().TotalCharacters.back()->IsProjectile());
  Step(1);
  EXPECT_EQ(FramesOf(Event::Attack), std::vector{4});
  EXPECT_FALSE(Manager().TotalCharacters.back()->IsProjectile());
}

// No fighter joins the two, yet the random numbers are still drawn.
TEST_F(SkillActionsTest, GoesOnWithoutAProjectileOrSummonThatHasNoRow) {
  SetUp("EffectFrame=[2] ObjType=2 SkillObj=999 SummonCount=2 StartObjX2=5.0 StartObjY2=5.0");
  const auto before = Manager().Random;
  Step(5);
  EXPECT_EQ(Manager().TotalCharacters.size(), 2U);
  EXPECT_FALSE(before == Manager().Random);
}

TEST_F(SkillActionsTest, SummonsFightersForSoManyFrames) {
  AddCharacter(8, "AppearanceFrame=3");
  // Both ends of the x range are 10, so the random offset has a single outcome.
  SetUp("EffectFrame=[2] ObjType=2 SkillObj=8 SummonCount=1 SummonDuration=50 StartObjX=10.0 StartObjX2=10.0");
  User->Position = {20, -5};
  Step(3);
  const BattleCharacter& summon = *Manager().TotalCharacters.back();
  ASSERT_TRUE(summon.IsSummoned());
  EXPECT_EQ(summon.CurrentHP(), 1000);
  EXPECT_EQ(summon.Position, (Vector2{30, 20}));  // its height goes by the summoner's x
  EXPECT_EQ(summon.State, CharacterState::Summoned);
  Step(3);
  EXPECT_EQ(summon.State, CharacterState::Idle);
  // Frame 55 is already past 2 + 50, so the duration does not count from the effect frame; it ends
  // in frame 56, 50 after the summon was seen Idle.
  Step(49);
  EXPECT_FALSE(summon.IsDead());
  Step();
  EXPECT_TRUE(summon.IsDead());
}

TEST_F(SkillActionsTest, ASummonFallsWithItsSummoner) {
  AddCharacter(8);
  SetUp("EffectFrame=[2] ObjType=2 SkillObj=8 SummonCount=1 SummonDuration=500");
  // Keeps the left side in the battle after the summoner's death. The summon follows him one step
  // later, long before its own 500 frames are over.
  Fighter(1, {0, 0});
  Step(6);
  const BattleCharacter& summon = *Manager().TotalCharacters.back();
  ASSERT_TRUE(summon.IsSummoned());
  User->Damage(5000);
  Step();
  EXPECT_FALSE(summon.IsDead());
  Step();
  EXPECT_TRUE(summon.IsDead());
}

// The 90 units are spread over frames 3 to 5, 30 in each, and carry the user past the enemy. The
// hit in frame 30 is too late to interfere.
TEST_F(SkillActionsTest, DashesTowardItsTarget) {
  SetUp("EffectFrame=[30] SkillMoveType=1 SkillMoveStartFrame=3 SkillMoveEndFrame=5 SkillMoveRange=90");
  Step(3);
  EXPECT_EQ(User->Position.x, 30);
  Step(5);
  EXPECT_EQ(User->Position.x, 90);
}

// The whole move happens in frame 3 and ends 40 units beyond the enemy: 30 + 40 = 70.
TEST_F(SkillActionsTest, JumpsBehindItsTarget) {
  SetUp("EffectFrame=[30] SkillMoveType=2 SkillMoveStartFrame=3 SkillMoveRange=40");
  Step(3);
  EXPECT_EQ(User->Position, (Vector2{70, 0}));
}

TEST_F(SkillActionsTest, AppliesEachBuffToThoseItIsFor) {
  Add("BuffData", "11 Buff=0\n 12 Buff=0\n 13 Buff=0\n 14 Buff=0");
  SetUp(
      "EffectFrame=[1] RangeUse=1 RangeType=1 "
      "Buff1=11 BuffFrame1=9 "                                    // those who are hit
      "Buff2=12 BuffFrame2=9 BuffTargetClass2=1 "                 // the user's side in the area
      "Buff3=13 BuffFrame3=9 BuffTargetClass3=1 BuffTarget3=2 "   // the user
      "Buff4=14 BuffFrame4=9 BuffTarget4=4 BuffTargetCount4=2");  // the two farthest enemies
  Fighter(2, {80, 0});
  Fighter(2, {900, 0});
  Step();
  std::vector<std::pair<int, int>> given;
  for (const BattleLog& event : Events(Event::AddBuff)) given.emplace_back(event.Value2, event.OwnerID);
  // The user has id 2 and the enemies at 30, 80 and 900 have 3, 4 and 5. The last is outside the
  // range of 90 and is not hit, but the buff for the farthest reaches him, and before the one at
  // 80.
  EXPECT_EQ(given, (std::vector<std::pair<int, int>>{{11, 3}, {11, 4}, {12, 2}, {13, 2}, {14, 5}, {14, 4}}));
}
