/*
 * Tests how a battle becomes pictures. The stage tests freeze the battle, put events into its log
 * by hand and look at the effects, sounds and nodes that follow. Tests without a stage call
 * FreestPlace and MakeRoom, which keep texts and fighters from covering each other. The last ones
 * run whole battles and make sure that showing them changes nothing in their course.
 */
#include "battleview/BattleViewTest.h"
#include "battleview/FighterSpacing.h"

namespace {

using Event = battle::BattleLog;
using Type = battle::BattleLog::EventType;

// Two fighters who stand still while the test tells what happens to them.
class BattleStageTest : public BattleViewTest {
 protected:
  // The battle runs a moment first, so that the fighters have their views, and is then stopped;
  // frames still pass, so events put into the log are shown.
  BattleStageTest() {
    Fight({1}, {1});
    person.Wait(0.1f);
    engine::Frames().SetTimeScale(0);
  }
  // The event is only logged here; the stage reads it in the frame that follows.
  void Tell(const Event& event) {
    Battles().Manager().BattleLogger->NewEvent(event);
    person.NextFrame();
  }
  // Of the player's fighter, by him or to him.
  Event Of(Type type, double effect, double amount = 10) {
    // Owner and target are the same fighter, so it does not matter which of the two an event is
    // shown at.
    const int id = Fighter(0).BattleID;
    return {.Type = type, .OwnerSide = 1, .OwnerID = id, .Value1 = double(id), .Value2 = amount, .Value4 = effect};
  }
};

TEST_F(BattleStageTest, HitsAreShown) {
  struct Case {
    const char* What;
    Type Kind;
    int Effect;
    bool IsEffectShown, IsStrewn;
    SoundType Sound;
  };
  const engine::Vec2 place = ViewOf(Fighter(0)).GetNode().WorldPosition();
  for (const Case& c : {Case{"a cut from afar", Type::Attack, 44, true, true, SoundType::Common_Hit_Cut_Range},
                        {"a hit without an effect", Type::Attack, 0, false, false},
                        {"a miss with a usual effect", Type::AttackMiss, 5, false, false},
                        {"a miss with a special effect", Type::AttackMiss, 42, true, false}}) {
    SCOPED_TRACE(c.What);
    // The cases share one stage: effects of the last one are cleared, and the wait lets its sound
    // grow old enough not to count as fresh.
    Effects().TurnOffAllEffects();
    person.Wait(0.3f);
    Tell(Of(c.Kind, c.Effect));
    EXPECT_EQ(Shown(EffectType::Damage).size(), 1u);
    for (const SoundType sound : {SoundType::Common_Hit_Cut_Range, SoundType::Common_Hit_Impact}) {
      EXPECT_EQ(IsFresh(sound), sound == c.Sound);
    }
    const auto effects = Shown(static_cast<EffectType>(c.Effect));
    ASSERT_EQ(effects.size(), c.IsEffectShown ? 1u : 0u);
    if (effects.empty()) continue;
    const engine::Vec2 way = effects.front() - place;
    // A strewn effect lands 48 to 64 above the fighter's place and up to 64 to either side; the
    // others sit exactly on it.
    EXPECT_TRUE(c.IsStrewn ? way.Y >= 48 && way.Y < 64 && way.X >= -64 && way.X < 64 : way == engine::Vec2{});
  }
}

TEST(FlyingTexts, ATextLooksForRoom) {
  const engine::Vec2 size{80, 40};
  const auto placeBeside = [size](const std::vector<engine::Rect>& taken, engine::Vec2 wanted = {0, 100}) {
    // The last number is half the width of the screen: a text 80 wide that is wanted at 370 is
    // moved back to 375 - 40 = 335.
    return FreestPlace(wanted, size, taken, 375);
  };
  EXPECT_EQ(placeBeside({}), (engine::Vec2{0, 100}));
  EXPECT_EQ(placeBeside({{{-45, 130}, {45, 149}}}), (engine::Vec2{0, 100}));  // A life bar above it is no hindrance.
  const engine::Rect bar{{-45, 90}, {45, 109}};
  // The text would cover 80 to 120 in height and so cross the bar at 90 to 109. It has to give
  // way, but by no more than 45.
  const engine::Vec2 place = placeBeside({bar});
  EXPECT_NE(place, (engine::Vec2{0, 100}));
  EXPECT_LE((place - engine::Vec2{0, 100}).Length(), 45);
  EXPECT_EQ(placeBeside({}, {370, 100}).X, 335);  // All of it stays on the screen.
}

TEST_F(BattleStageTest, ManyBlowsAtOnceCanBeRead) {
  for (int i = 0; i < 4; ++i) Tell(Of(Type::Attack, 0));
  const auto numbers = Shown(EffectType::Damage);
  ASSERT_EQ(numbers.size(), 4u);
  for (std::size_t i = 1; i < numbers.size(); ++i) {
    for (std::size_t k = 0; k < i; ++k) EXPECT_GE((numbers[i] - numbers[k]).Length(), 40);
  }
}

TEST_F(BattleViewTest, TwoOnOneSpotCanBothBeSeen) {
  Fight({1, 1}, {1});
  person.Wait(0.1f);
  engine::Frames().SetTimeScale(0);
  Battles().Manager().TotalCharacters[1]->Position = Fighter(0).Position;
  person.NextFrame();
  const auto seenAt = [](std::size_t place) {
    // Measured at the body, since the battle positions are made equal and only the drawn figure
    // may step aside.
    return ViewOf(Fighter(place)).GetNode().Find("m_body")->WorldPosition();
  };
  EXPECT_GT((seenAt(0) - seenAt(1)).Length(), 20);
}

TEST(FighterSpacing, ACrowdPartsUntilAllCanBeSeenAndComesBack) {
  const engine::Rect ground{{-300, -300}, {300, 300}};
  std::vector<StandingFighter> fighters{{{240, 0}}, {{244, 4}}, {{236, -6}}, {{-200, 0}}, {{-900, 0}}};
  const auto seen = [&fighters](std::size_t i) { return fighters[i].Place + fighters[i].Aside; };
  for (int frame = 0; frame < 120; ++frame) MakeRoom(fighters, ground, 1.0f / 60);
  // Going round with the remainder by 3 compares each pair of the crowd once. The limit of 250
  // keeps them 50 inside the edge at 300.
  for (std::size_t i = 0; i < 3; ++i) {
    EXPECT_GT((seen(i) - seen((i + 1) % 3)).Length(), 60);
    EXPECT_LE(seen(i).X, 250);
  }
  EXPECT_EQ(fighters[3].Aside, engine::Vec2{}) << "nobody is near";
  EXPECT_EQ(fighters[4].Aside, engine::Vec2{}) << "still runs in";
  // Two of the three leave, to 200 above and 200 below, so nothing pushes the first any more;
  // within 20 seconds it has to be back at its own place.
  fighters[1].Place = fighters[2].Place = {0, 200};
  fighters[2].Place.Y = -200;
  for (int frame = 0; frame < 1200; ++frame) MakeRoom(fighters, ground, 1.0f / 60);
  EXPECT_LT(fighters[0].Aside.Length(), 1);
}

TEST(FighterSpacing, WhoRunsInComesToStandInsideAndIsNotPushedOverTheEdge) {
  const engine::Rect ground{{-300, -300}, {300, 300}};
  std::vector<StandingFighter> fighters{{.Place = {-500, 0}, .Aside = {-20, 0}, .Size = 1.2f}};
  const auto seen = [&fighters] { return fighters[0].Place.X + fighters[0].Aside.X; };
  // Walks until x is met exactly, so the way must be a whole number of steps: from -500 to -280 it
  // is 44 steps of 5. In each frame the drawn place may move by longestStep at most, which rules
  // out visible jumps.
  const auto moveTo = [&](float x, float step, float longestStep) {
    while (fighters[0].Place.X != x) {
      const float before = seen();
      fighters[0].Place.X += step;
      MakeRoom(fighters, ground, 1.0f / 60);
      EXPECT_LE(std::abs(seen() - before), longestStep) << "at " << fighters[0].Place.X;
    }
  };
  moveTo(-280, 5, 25);
  EXPECT_GE(seen(), -250);
  moveTo(-100, 5, 5);
  // Pushed 80 toward the edge and then thrown back to -300, it would be drawn at -380; it has to
  // stay at -250 or further in, and without a jump.
  fighters[0].Aside.X = -80;
  moveTo(-300, -20, 20);
  EXPECT_GE(seen(), -250);
}

TEST_F(BattleStageTest, WhatIsNotThereIsPassedOver) {
  // Nobody has the id 99. Such an event draws nothing, but it must still be counted as read, or
  // the log would stall at it, which the last line checks.
  Tell({.Type = Type::Attack, .OwnerID = 99, .Value1 = 99, .Value4 = 44});
  Tell(Of(Type::HealHoT, 0, 0));
  EXPECT_TRUE(Shown(EffectType::Heal).empty());
  Battles().Stage().Options.ShowsNumbers = false;
  Tell(Of(Type::Attack, 44));
  EXPECT_TRUE(Shown(EffectType::Damage).empty());
  EXPECT_EQ(Shown(EffectType::CutEffectRanged).size(), 1u);
  const auto& log = *Battles().Manager().BattleLogger;
  EXPECT_EQ(static_cast<std::size_t>(log.lastCheckIndex), log.battleLogs.size());
}

TEST_F(BattleStageTest, BuffsComeAndGoWithTheirEffects) {
  const int id = Fighter(0).BattleID;
  Tell({.Type = Type::AddBuff, .OwnerID = id, .Value1 = 1, .Value2 = 7, .Value3 = 60, .Value4 = 1.5});
  const CharacterInstance& view = ViewOf(Fighter(0));
  // Taken after the event, yet still its frame, because the battle stands; Value3 is the duration,
  // so the buff ends 60 frames later.
  const int now = Battles().Manager().ActualBattleFrame;
  EXPECT_EQ(view.BuffDisplayDatas().At(1).EndFrame, now + 60);
  EXPECT_EQ(Shown(EffectType::BuffNoticeEffect).size(), 1u);
  const auto burning = view.GetNode().Find("m_body/AttachedEffects/Burn_debuff_ef");
  ASSERT_TRUE(burning);
  EXPECT_EQ(burning->Offset(), (engine::Vec2{5, 60}));
  EXPECT_TRUE(view.GetNode().Find("m_body/m_overHead/m_buffRow")->IsVisible());
  Tell({.Type = Type::RemoveBuff, .OwnerID = id, .Value1 = 1, .Value2 = 7});
  EXPECT_TRUE(view.BuffDisplayDatas().IsEmpty());
  EXPECT_FALSE(view.GetNode().Find("m_body/AttachedEffects/Burn_debuff_ef"));
}

TEST_F(BattleStageTest, TheFallenNeitherBurnNorHeal) {
  const Event burning{.Type = Type::AddBuff, .OwnerID = Fighter(0).BattleID, .Value1 = 1, .Value2 = 7, .Value3 = 60};
  Tell(burning);
  const CharacterInstance& view = ViewOf(Fighter(0));
  // Set by hand, without an event, so the view has to notice the fall from the state alone.
  Battles().Manager().TotalCharacters[0]->State = battle::CharacterState::Dead;
  person.NextFrame();
  EXPECT_FALSE(view.GetNode().Find("m_body/m_overHead/m_buffRow")->IsVisible());
  EXPECT_FALSE(view.GetNode().Find("m_body/AttachedEffects/Burn_debuff_ef"));
  Tell(burning);  // That of the deadly blow comes after the fall.
  Tell(Of(Type::Heal, 0));
  EXPECT_FALSE(view.GetNode().Find("m_body/AttachedEffects/Burn_debuff_ef"));
  EXPECT_TRUE(Shown(EffectType::Heal).empty());
  // The removal has to work for the dead as well, so that no entry is left behind.
  Tell({.Type = Type::RemoveBuff, .OwnerID = Fighter(0).BattleID, .Value1 = 1, .Value2 = 7});
  EXPECT_TRUE(view.BuffDisplayDatas().IsEmpty());
}

TEST_F(BattleStageTest, AShakeWithoutATemplateIsTheFirst) {
  // The shake needs running time to move the camera and to end. There is no template 7, so the
  // values of the first one apply, with a swing of about 6 at most.
  engine::Frames().SetTimeScale(1);
  Tell({.Type = Type::ShakeCamera, .Value1 = 7});
  const auto camera = [] { return engine::Screen::Instance()->Camera().Length(); };
  EXPECT_GT(camera(), 0);
  EXPECT_LT(camera(), 6.01f);
  person.Wait(0.3f);
  EXPECT_EQ(camera(), 0);
}

// --- Whole battles

struct Outcome {
  // A short fingerprint of a battle: two runs count as equal when winner, length and number of
  // events agree, without comparing the events one by one.
  int WinSide = 0;
  int Frames = 0;
  std::size_t Events = 0;
  bool operator==(const Outcome&) const = default;
};

Outcome OutcomeOf(const battle::BattleManager& manager) {
  return {manager.WinSide, manager.ActualBattleFrame, manager.BattleLogger->battleLogs.size()};
}

TEST_F(BattleViewTest, TheSameBattleWithAndWithoutPictures) {
  battle::BattleManager& manager = Battles().Manager();
  for (const int seed : {1, 2, 3}) {
    Fight({2, 1, 0, 2}, {1, 2, 1}, seed);
    manager.UseManualSkillAuto = true;
    // Steps the manager directly and lets no frame of the screen pass, so this run goes by unseen.
    while (manager.Process()) {
    }
    const Outcome unseen = OutcomeOf(manager);
    EXPECT_GT(unseen.Frames, 100);

    Fight({2, 1, 0, 2}, {1, 2, 1}, seed);
    manager.UseManualSkillAuto = true;
    // Seed 2 runs without numbers, so neither drawing them nor leaving them out may influence the
    // battle, for instance by using up its random numbers.
    Battles().Stage().Options.ShowsNumbers = seed != 2;
    engine::Frames().SetTimeScale(1.5f);
    person.WaitFor([] { return !Battles().Stage().IsStarted(); }, 100);
    EXPECT_EQ(OutcomeOf(manager), unseen);
  }
}

TEST_F(BattleViewTest, DoubleSpeedStepsHalfAsManyFramesMore) {
  Fight({1}, {1});
  engine::Frames().SetTimeScale(1.5f);
  for (int i = 0; i < 120; ++i) person.NextFrame();
  // 120 frames at a time scale of 1.5 make 180 steps; the tolerance of 1 is for a fraction not yet
  // played.
  EXPECT_NEAR(Battles().Manager().Frame, 180, 1);
}

}  // namespace
