/*
 * Puts a battle into chosen states and checks what the overlay shows and what its buttons do to
 * the fight. The fixture starts the battle and then sets the time scale to 0, so that a test can
 * write frames, health or rage by hand without the fight changing them. Waiting still moves the
 * test's own time along. Tests that need the fight to go on set the scale back to 1 first.
 */
#include "battle/Buff.h"
#include "battle/Skill.h"
#include "battleview/BattleViewTest.h"

namespace {

// A caster in slot 0 and a plain one in slot 3 against an enemy who does them no harm. The game stands still.
class OverlayTest : public BattleViewTest {
 protected:
  OverlayTest() {
    ContentLimitDataStorage::SetServices({.LastClearedStage = [] { return 0; }});
    Fight({2, 0, 0, 1}, {1});
    // Has to come before the freeze, as the battle gets its first moments here.
    person.Wait(0.1f);
    engine::Frames().SetTimeScale(0);
  }
  static UIBattle& Overlay() { return *Ui().Get<UIBattle>(); }
  // Looked up on each call, and writable, unlike what Fighter returns.
  static battle::BattleCharacter& Caster() { return *Battles().Manager().TotalCharacters[0]; }
  static engine::Node& Part(std::string_view path) { return *Overlay().StatusButton(0).GetNode().Find(path); }
};

TEST_F(OverlayTest, TheClockCountsFightingFramesDown) {
  // A battle lasts 5400 frames at 60 a second. After 101 frames 5299 are left, which is 88.3
  // seconds and is shown rounded down as 01:28. Past the end the clock stays at zero instead of
  // going negative.
  for (const auto& [frame, text] :
       {std::pair{0, "01:30"}, {101, "01:28"}, {3599, "00:30"}, {5400, "00:00"}, {5401, "00:00"}}) {
    Battles().Manager().ActualBattleFrame = frame;
    person.NextFrame();
    EXPECT_TRUE(person.Sees(text)) << frame;
  }
}

TEST_F(OverlayTest, ButtonsShowTheirCharacters) {
  EXPECT_TRUE(Overlay().StatusButton(0).IsActive());
  EXPECT_FALSE(Overlay().StatusButton(1).IsActive());
  EXPECT_TRUE(Overlay().StatusButton(3).IsActive());

  const auto ring = [] { return Part("m_BaseTransform/m_ActiveRoundGo").IsActive(); };
  const auto lift = [] { return Part("m_BaseTransform").Offset().Y; };
  Caster().SetCurrentHP(Caster().MaxHP() / 4);
  Caster().SetRage(Caster().MaxRage);
  // A quarter of the health on a bar that is 110 wide when full.
  EXPECT_EQ(Part("m_BaseTransform/m_hpBarRect").Size().X, 27.5f);
  EXPECT_EQ(Part("m_BaseTransform/m_rageBarRect").Size().X, 110);
  EXPECT_TRUE(ring());
  EXPECT_EQ(lift(), 17);
  EXPECT_TRUE(IsFresh(SoundType::sfx_UI_battle_mainskill_guage));
  // The IsFresh above counts as playing the sound, so without this pause the next question would
  // find it fresh in any case.
  person.Wait(0.3f);
  Caster().Notify();  // nothing new
  EXPECT_FALSE(IsFresh(SoundType::sfx_UI_battle_mainskill_guage));
  person.Tap("m_statusButtons[0]/m_BaseTransform/m_button");
  // No battle frame runs to use the flag up, so the test clears it itself before the next tap.
  EXPECT_TRUE(Caster().ActivateManualSkillAtThisFrame);

  // Ready, but something keeps him from it.
  Caster().ActivateManualSkillAtThisFrame = false;
  Caster().AddBuff(battle::BuffFactory::Create(nullptr, Caster(), Caster(), kSeduction, 100, 0));
  Caster().Notify();
  EXPECT_FALSE(ring());
  // The lift follows the full rage, while the ring also needs the skill to be usable.
  EXPECT_EQ(lift(), 17);
  person.Tap("m_statusButtons[0]/m_BaseTransform/m_button");
  EXPECT_FALSE(Caster().ActivateManualSkillAtThisFrame);
  // Only the state changes; health is still at a quarter, so the grey picture and the empty rage
  // bar come from the state.
  Caster().State = battle::CharacterState::Dead;
  Caster().Notify();
  EXPECT_EQ(Part("m_BaseTransform/m_rageBarRect").Size().X, 0);
  EXPECT_EQ(lift(), 0);
  EXPECT_TRUE(Part("m_BaseTransform/face/m_profileImage").Get<engine::Image>()->IsGrey());

  Overlay().StatusButton(0).SetCharacter({});
  EXPECT_FALSE(Overlay().StatusButton(0).IsActive());
  // The button must have let go of the character, or this would reach a button without one.
  Caster().Notify();  // nobody listens any more
}

TEST_F(OverlayTest, AReadySkillPulsesUnlessTheBattleIsPaused) {
  Caster().SetRage(Caster().MaxRage);
  const auto pulse = [] {
    return Part("m_BaseTransform/m_ActiveRoundGo/m_tapHint").Get<engine::Animator>()->Progress();
  };
  const float paused = pulse();
  person.Wait(0.4f);
  // The 0.4 seconds did pass for the test, so the standstill is due to the time scale of 0.
  EXPECT_EQ(pulse(), paused);
  engine::Frames().SetTimeScale(1);
  person.Wait(0.4f);
  EXPECT_GT(pulse(), paused);
}

TEST_F(OverlayTest, AReadySkillTakesNoTapInTheArenaAndTakesOneInTheNextBattle) {
  // The stage changes under a running battle; the rage set next makes the button look at it again.
  Stage().SetCurrentStage(StageType::kArena, static_cast<int>(ArenaType::kNormal), 0, false);
  Caster().SetRage(Caster().MaxRage);
  EXPECT_TRUE(Part("m_BaseTransform/m_ActiveRoundGo").IsActive());
  EXPECT_FALSE(person.Sees("m_tapHint"));
  person.Tap("m_statusButtons[0]/m_BaseTransform/m_button");
  EXPECT_FALSE(Caster().ActivateManualSkillAtThisFrame);

  // In the dungeon a character brings its rage along from the battle before.
  Stage().SetCurrentStage(StageType::kChapter, 10205, 0, false);
  Battles().LeftSideParticipants.At(0)->StartRageRatio = 1;
  // Starts over without reopening the overlay, so the tap hint hidden for the arena has to come
  // back by itself. The fighter is then taken from the button, which must show the one of the new
  // battle.
  Battles().StartBattle(1, {}, /*withMaxHP=*/false);
  EXPECT_TRUE(person.Sees("m_tapHint"));
  person.Tap("m_statusButtons[0]/m_BaseTransform/m_button");
  EXPECT_TRUE(Overlay().StatusButton(0).CharacterForDisplay()->ActivateManualSkillAtThisFrame);
}

TEST_F(OverlayTest, PauseSpeedAndTheWayOut) {
  const auto speed = [] { return engine::Frames().TimeScale(); };
  engine::Frames().SetTimeScale(1);
  EXPECT_FALSE(person.Sees("m_autoBattleLock"));
  EXPECT_TRUE(person.Sees("m_doubleSpeedLock"));  // nobody has it yet
  // A locked toggle leaves the speed alone.
  person.Tap("m_doubleSpeedToggle");
  EXPECT_EQ(speed(), 1);
  person.Tap("m_autoBattleToggle");
  EXPECT_TRUE(Battles().Manager().UseManualSkillAuto);
  EXPECT_TRUE(ClientDataManager::IsOnAutoBattle());

  person.Back();
  EXPECT_EQ(speed(), 0);
  EXPECT_TRUE(person.Sees("m_pausePanelExitButton"));
  person.Wait(0.5f);
  person.Back();
  EXPECT_EQ(speed(), 1);

  ClientDataManager::SaveDoubleSpeed(true);
  // Leaving the application and coming back ends in the pause panel, not in a running fight.
  engine::Screen::Instance()->Pause(true);
  engine::Screen::Instance()->Pause(false);
  person.NextFrame();
  EXPECT_EQ(speed(), 0);
  person.Tap("m_pausePanelExitButton");
  EXPECT_FALSE(Overlay().IsActive());
  // Normal speed, although double speed was saved above: the speed of a battle must not outlast
  // it.
  EXPECT_EQ(speed(), 1);
  EXPECT_FALSE(Battles().Stage().IsStarted());
  EXPECT_EQ(Battles().Manager().State, battle::BattleManagerState::BeforeBattle);
}

TEST_F(OverlayTest, ACutInFreezesTheOthers) {
  engine::Frames().SetTimeScale(1);
  battle::BattleManager& manager = Battles().Manager();
  // Goes straight to the cut-in on the battlefield instead of the caster's cutscene.
  manager.SkipCutscene = true;
  person.WaitFor([&manager] { return manager.State == battle::BattleManagerState::Battle; });
  Caster().SetRage(Caster().MaxRage);
  person.Tap("m_statusButtons[0]/m_BaseTransform/m_button");
  person.WaitFor([&manager] { return manager.State == battle::BattleManagerState::CharacterShow; });
  // Gives the views a frame to follow the new state of the battle.
  person.NextFrame();
  EXPECT_EQ(ViewOf(Caster()).GetNode().Sorting()->In, engine::Layer::kFrontUI);
  EXPECT_TRUE(ViewOf(Caster()).IsPlaying("SkillReady"));
  const CharacterInstance& other = ViewOf(Fighter(1));
  EXPECT_EQ(other.GetNode().GetAllBelow<engine::Animator>().front()->Speed(), 0);
  EXPECT_EQ(other.GetNode().Sorting()->In, engine::Layer::kCharacter);
  person.Back();
  EXPECT_EQ(engine::Frames().TimeScale(), 1);  // no pause now
  // Given up in this moment, nothing stays frozen.
  Battles().CleanUp(true);
  // Fighter 1 has the look "plain", the same as the frozen one. An instance that is used again
  // must not keep the speed of 0.
  CharacterInstance& again = Characters().Load("plain");
  EXPECT_EQ(again.GetNode().GetAllBelow<engine::Animator>().front()->Speed(), 1);
}

}  // namespace
