/*
 * Takes character views and effects from their managers, uses them, gives them back and takes them
 * again. The same object has to return without a trace of its last use, and nothing still in use
 * or destroyed may be handed out. Time passes when a test waits or steps a frame, so the order of
 * showing, waiting and giving back is part of what is checked. Bars, draw order and damage numbers
 * are covered as well.
 */
#include "battleview/BattleViewTest.h"
#include "battleview/DamageInstance.h"

namespace {

TEST_F(BattleViewTest, AViewComesBackAsNew) {
  CharacterInstance& view = Characters().Load("plain");
  view.GetNode().Rename("Hero");
  view.SetAnimation("Death");
  view.SetAnimationTimeScale(0);
  view.AddBuffDisplayData(1, 7, {});
  view.AddBuffDisplayData(2, 7, {});
  // The same pair a second time adds nothing, so three calls leave two entries.
  view.AddBuffDisplayData(2, 7, {});  // again
  view.AttachEffect(EffectType::Burn_debuff_ef, {5, 60});
  EXPECT_EQ(view.BuffDisplayDatas().Size(), 2u);
  EXPECT_TRUE(Shown(EffectType::Burn_debuff_ef).empty());  // it hangs on the view, not in the pool
  view.Destroy();
  EXPECT_FALSE(view.IsActive());

  // Equal addresses prove that the parked view was taken; a freshly built one would pass the
  // checks below without any reset.
  EXPECT_EQ(&Characters().Load("plain"), &view);
  EXPECT_EQ(view.GetNode().Name(), "plain");
  EXPECT_TRUE(view.IsPlaying("Idle"));
  EXPECT_EQ(view.GetNode().GetAllBelow<engine::Animator>().front()->Speed(), 1);
  EXPECT_TRUE(view.BuffDisplayDatas().IsEmpty());
  for (const auto* icon : view.GetNode().GetAllBelow<engine::Image>()) {
    EXPECT_FALSE(icon->PictureName().ends_with("burn") && icon->IsVisible());
  }
  EXPECT_TRUE(engine::Frames().Root().Find("EffectManager/Burn_debuff_ef/Burn_debuff_ef"));
  EXPECT_NE(&Characters().Load("plain"), &view);  // taken
}

// Lists of two and three give five views. Parked objects stay in the node tree and are counted
// too, so a second battle that built even one more would change the pair.
TEST_F(BattleViewTest, TheSameBattleAgainNeedsNoNewViewsAndEffects) {
  const auto countAfterBattle = [this] {
    Fight({1, 2}, {1, 1, 1});
    person.Wait(8);
    Battles().CleanUp(true);
    person.Wait(1);
    const engine::Node& root = engine::Frames().Root();
    return std::pair(root.GetAllBelow<CharacterInstance>().size(), root.GetAllBelow<EffectController>().size());
  };
  const auto first = countAfterBattle();
  EXPECT_EQ(first.first, 5u);
  EXPECT_GT(first.second, 0u);
  EXPECT_EQ(countAfterBattle(), first);
}

// Hiding a view does not give it back, and a destroyed one is gone, so Load must pass over both.
TEST_F(BattleViewTest, OnlyAParkedViewIsUsedAgain) {
  CharacterInstance& hidden = Characters().Load("plain");
  hidden.Hide();
  CharacterInstance& lost = Characters().Load("plain");
  EXPECT_NE(&lost, &hidden);
  lost.GetNode().Destroy();  // as with its scene
  person.NextFrame();
  EXPECT_TRUE(Characters().Load("plain").IsVisible());
  EXPECT_FALSE(hidden.IsActive());
}

TEST_F(BattleViewTest, AnEffectThatHasEndedOnACharacterStaysThere) {
  engine::Node& character = engine::Frames().Root().AddChild("character");
  const auto attached = Effects().AttachEffect(EffectType::CutEffectRanged, character);
  person.Wait(0.5f);
  // The effect has run out but still hangs on the character, so another is taken until Return
  // frees it.
  EXPECT_NE(Effects().ShowEffect(EffectType::CutEffectRanged), attached);
  Effects().Return(*attached, true);
  EXPECT_EQ(Effects().ShowEffect(EffectType::CutEffectRanged), attached);
}

TEST_F(BattleViewTest, BarsOrderAndScale) {
  CharacterInstance& view = Characters().Load("plain");
  const auto width = [&view](const char* bar) {
    return view.GetNode().Find("m_body/m_overHead/m_hpRage/" + std::string(bar))->Size().X;
  };
  // Rage at 41 of 82 is half of a bar 82 wide. Hp at 50 of 200 is a quarter, 20.5 at that width,
  // and comes out as 21.
  view.SetHpRage(50, 200, 41, 82);
  EXPECT_EQ(width("m_hpFillBar"), 21);
  EXPECT_EQ(width("m_rageFillBar"), 41);
  view.SetHpRage(0, 200, 82, 82);
  EXPECT_EQ(width("m_hpFillBar"), 0);
  EXPECT_EQ(width("m_rageFillBar"), 82);

  // The order is the negated y without its fraction: 37.8 gives -37, where rounding to the nearest
  // would give -38.
  for (const auto& [y, order] : {std::pair{-120.4f, 120}, {37.8f, -37}}) {
    view.GetNode().SetWorldPosition({0, y});
    person.NextFrame();
    EXPECT_EQ(view.GetNode().Sorting()->Order, order);
  }

  // The overhead node takes the inverse, 1 / 2 = 0.5. Zero has no inverse, so the 0.5 from before
  // must stay.
  view.SetLocalScale(2);
  view.SetLocalScale(0);
  EXPECT_EQ(view.GetNode().Find("m_body/m_overHead")->Scale().X, 0.5f);
}

// The first fade is still running when its view is given back and loaded again. Once its half
// second is over it must leave the new user alone, while the second fade, undisturbed, does end
// the view.
TEST_F(BattleViewTest, AFadingViewThatWasGivenBackServesSomebodyElse) {
  CharacterInstance& view = Characters().Load("plain");
  Battles().GetNode().Start(CharacterInstance::DestroyAfterFadeOut(&view, 0.5f));
  EXPECT_TRUE(view.IsPlaying("Disappear"));
  view.Destroy();
  EXPECT_EQ(&Characters().Load("plain"), &view);
  person.Wait(1);
  EXPECT_TRUE(view.IsActive());
  Battles().GetNode().Start(CharacterInstance::DestroyAfterFadeOut(&view, 0.5f));
  person.Wait(0.6f);
  EXPECT_FALSE(view.IsActive());
}

TEST_F(BattleViewTest, EffectsAreUsedAgain) {
  constexpr auto kFlash = EffectType::CutEffectRanged;
  const auto first = Effects().ShowEffect(kFlash, {1, 0});
  const auto second = Effects().ShowEffect(kFlash, {2, 0});
  EXPECT_NE(first, second);
  EXPECT_EQ(Shown(kFlash).size(), 2u);
  person.Wait(0.5f);
  EXPECT_TRUE(Shown(kFlash).empty());
  EXPECT_EQ(Effects().ShowEffect(kFlash, {3, 0}), first);
  EXPECT_FALSE(Effects().ShowEffect(EffectType::ScreenTouch));  // nobody drew one

  constexpr auto kLasting = EffectType::Burn_debuff_ef;
  const auto burning = Effects().ShowEffect(kLasting);
  Effects().ShowEffect(kLasting);
  // Ends one of the two, not the whole type.
  Effects().TurnOffEffect(kLasting);
  person.Wait(0.3f);
  EXPECT_EQ(Shown(kLasting).size(), 1u);
  // An effect turned off while paused must return to speed 1, or it would stand still at its next
  // use.
  Effects().PauseAll(true);
  Effects().TurnOffAllEffects();
  EXPECT_TRUE(Shown(kLasting).empty());
  EXPECT_EQ(burning->GetNode().Get<engine::Animator>()->Speed(), 1);
}

TEST_F(BattleViewTest, NumbersAndMarks) {
  struct Case {
    EffectType Type;
    bool IsPlayers, IsCritical, IsBlocked;
    const char* Shown;
  };
  for (const Case& c : {Case{EffectType::Damage, true, false, false, "m_playerDamageText"},
                        {EffectType::Damage, true, true, false, "m_playerCriticalText"},
                        {EffectType::Damage, false, true, false, "m_enemyDamageText"},
                        {EffectType::Heal, true, false, false, "m_playerHealText"},
                        {EffectType::Damage, true, false, true, "m_block"}}) {
    const auto effect = Effects().ShowEffect(c.Type);
    effect->Part<DamageInstance>().SetNumber(c.IsPlayers, 12345, c.IsCritical, false, c.IsBlocked);
    std::vector<std::string> seen;
    for (const auto* text : effect->GetNode().GetAllBelow<engine::Label>()) {
      if (text->IsActive()) seen.push_back(text->GetNode().Name() + (c.IsBlocked ? "" : " " + text->GetText()));
    }
    // Exactly one label may be active. A block is known by its label's name alone, so its text is
    // left out.
    EXPECT_THAT(seen, testing::ElementsAre(std::string(c.Shown) + (c.IsBlocked ? "" : " 12,345")));
  }
}

}  // namespace
