/*
 * Checks a single fighter's stats, HP and states, first by direct calls and then over frames. A
 * plain fighter has 1000 HP and 100 attack. Damage and heals act at once, but death is only
 * requested as the next state, and pushes move a fighter frame by frame. Tests that need frames
 * step once first, so that the new fighters join the battle.
 */
#include "Battlefield.h"

class BattleCharacterTest : public Battlefield {};

TEST_F(BattleCharacterTest, AddsFlatPartsAndMultipliesThemByTheSumOfTheRates) {
  BattleCharacter& fighter = Fighter(1, {});
  fighter.Stats.Set(StatLayer::Equipment, StatType::Atk, 20);
  fighter.Stats.Set(StatLayer::EquipmentRate, StatType::Atk, 0.1F);
  fighter.AddStat(StatLayer::Buff, StatType::Atk, 0.2F, true);
  // (100 + 20) * (1 + 0.1 + 0.2) = 156. Multiplying the rates one after the other would give
  // 158.4. The comparison is exact on purpose, down to the last bit of the float.
  EXPECT_EQ(fighter.GetCurrentStatValue(StatType::Atk), 156.00002F);
  // Subtracting it anyway would leave (120 - 50) * 1.3 = 91.
  fighter.RemoveStat(StatLayer::Passive, StatType::Atk, 50, false);  // was never added
  EXPECT_EQ(fighter.GetCurrentStatValue(StatType::Atk), 156.00002F);
}

// What the rules read of the greatest HP stays until a stat changes; what a screen reads leaves no trace.
TEST_F(BattleCharacterTest, KeepsALentGreatestHPOnlyWhenARuleHasReadIt) {
  BattleCharacter& watched = Fighter(1, {});
  watched.AddStat(StatLayer::Temp, StatType::HP, 500, false);
  // The const overload works out 1000 + 500 without keeping the result, so the limit falls back
  // once the temporary stat is cleared.
  EXPECT_EQ(std::as_const(watched).MaxHP(), 1500);
  watched.ClearTempStatValues();
  EXPECT_EQ(watched.MaxHP(), 1000);

  watched.AddStat(StatLayer::Temp, StatType::HP, 500, false);
  // The same read through the other overload stores 1500, and clearing the temporary stats does
  // not undo that.
  EXPECT_EQ(watched.MaxHP(), 1500);
  watched.ClearTempStatValues();
  EXPECT_EQ(watched.MaxHP(), 1500);
}

TEST_F(BattleCharacterTest, HealsUpToTheGreatestHP) {
  BattleCharacter& fighter = Fighter(1, {});
  fighter.SetCurrentHP(990);
  // The return value is 30.6 less 21 whole points of overshoot, while the HP itself rises by 10,
  // from 990 to the limit.
  EXPECT_FLOAT_EQ(fighter.Heal(30.6F), 9.6F);
  EXPECT_EQ(fighter.CurrentHP(), 1000);
  // So far down, the distance to the limit no longer fits into an int, and floats lie 128 apart.
  // The heal of 40 must neither overflow nor get lost in rounding.
  fighter.SetCurrentHP(-2'147'483'600);
  EXPECT_EQ(fighter.Heal(40), 40);
  EXPECT_EQ(fighter.CurrentHP(), -2'147'483'560);
}

TEST_F(BattleCharacterTest, DiesWithoutCountingOverkillWhileABossStartsOver) {
  BattleCharacter& fighter = Fighter(1, {});
  fighter.SetCurrentHP(40);
  EXPECT_EQ(fighter.Damage(100), 40);
  EXPECT_EQ(fighter.NextState, CharacterState::Dead);

  BattleCharacter& boss = Fighter(2, {});
  boss.IsBossType = true;
  boss.SetCurrentHP(40);
  EXPECT_EQ(boss.Damage(100), 100);
  // 40 - 100 = -60, and a fresh 1000 on top makes 940. The whole blow counts as damage.
  EXPECT_EQ(boss.CurrentHP(), 940);
  EXPECT_EQ(boss.NextState, CharacterState::None);
}

TEST_F(BattleCharacterTest, LeavesNearDeathOnlyForDeath) {
  BattleCharacter& fighter = Fighter(1, {});
  fighter.ChangeState(CharacterState::NearDead);
  fighter.ChangeState(CharacterState::Idle);
  EXPECT_EQ(fighter.State, CharacterState::NearDead);
  fighter.ChangeState(CharacterState::Dead);
  EXPECT_EQ(fighter.State, CharacterState::Dead);
}

TEST_F(BattleCharacterTest, IsPushedAwayKnockedDownAndGetsUp) {
  AddCharacter(2, "StandUpFrame=12");
  BattleCharacter& attacker = Fighter(1, {0, 0});
  BattleCharacter& fallen = Fighter(2, {100, 0}, 2);
  Step();
  // 60 units in 20 frames are 3 a frame: 157 after 19 frames and 160 after the last. If the second
  // push counted as well, the fighter would end farther out.
  fallen.InjectHitActionState(attacker, {HitActionType::Knockdown, 20, 60});
  fallen.InjectHitActionState(attacker, {HitActionType::Knockdown, 20, 60});  // changes nothing
  Step(19);
  EXPECT_EQ(fallen.State, CharacterState::Knockdown);
  EXPECT_EQ(fallen.Position, (Vector2{157, 0}));
  Step();
  EXPECT_EQ(fallen.Position, (Vector2{160, 0}));
  EXPECT_EQ(fallen.State, CharacterState::StandUp);
  Step(12);
  EXPECT_EQ(fallen.State, CharacterState::Idle);
}

TEST_F(BattleCharacterTest, IsPulledNoFartherThanWhereTheAttackerStood) {
  BattleCharacter& attacker = Fighter(1, {0, 0});
  BattleCharacter& pulled = Fighter(2, {50, 0});
  Step();
  // 300 units in 10 frames are 30 a frame. From 50 the second frame would already pass the
  // attacker, so the pull ends at 0.
  pulled.InjectHitActionState(attacker, {HitActionType::Pull, 10, 300});
  Step(9);
  EXPECT_EQ(pulled.Position, (Vector2{0, 0}));
}

TEST_F(BattleCharacterTest, LeavesTheBattleSomeTimeAfterItsDeath) {
  Fighter(1, {});
  BattleCharacter& killed = Fighter(2, {100, 0});
  // A second enemy keeps the battle from ending when the first one falls.
  Fighter(2, {300, 0});
  Step();
  killed.Damage(5000);
  Step();
  EXPECT_TRUE(killed.IsDead());
  // A dead fighter stays for 180 frames: after 179 all three are still listed, and one more frame
  // removes it.
  Step(179);
  EXPECT_EQ(Manager().TotalCharacters.size(), 3U);
  Step();
  EXPECT_EQ(Manager().TotalCharacters.size(), 2U);
}
