/*
 * Tests levelling up from the character sheet, by taps, holds, the skill popup and the offer to
 * catch up many levels at once. The sheet raises the level at once while the button is held and
 * asks the server for the sum of the levels later, so the tests compare three things: the level
 * shown, the levels asked for, and the experience and gold left. The expected costs come from the
 * test data, where leaving level n takes n experience and 10 gold.
 */
#include "features/characters/CharactersTest.h"
#include "ui/Story.h"

using ::testing::ElementsAre;
using ::testing::IsEmpty;

namespace {

constexpr const char* kButton = "m_enableButtonLevelUp";
constexpr const char* kBlocked = "m_disableButtonLevelUp";

TEST_F(CharactersTest, AHeldButtonTakesLevelAfterLevelInOneRequest) {
  const auto hero = Own("a");
  Show(hero);
  person.Hold(kButton, 0.93F);
  person.Wait(0.2F);
  EXPECT_EQ(hero->Level(), 6);
  // LevelsAsked hands out what was asked since its last call, so the check after the next tap sees
  // 1 and not 5 and 1.
  EXPECT_THAT(LevelsAsked(), ElementsAre(5));
  EXPECT_EQ(Player().CharacterEXP(), 10'000 - 1 - 2 - 3 - 4 - 5);
  EXPECT_EQ(Player().Gold(), 10'000 - 50);
  EXPECT_EQ(Player().LastCheckedCharacterLevelDict.At("a"), 6);

  person.Tap(kButton);
  EXPECT_THAT(LevelsAsked(), ElementsAre(1));
}

TEST_F(CharactersTest, NumbersRunOnWhenTheServerAnswers) {
  Show(Own("a"));
  person.Tap(kButton);
  person.WaitFor([] { return Player().LastCheckedCharacterLevelDict.At("a") == 2; });
  // The answer has arrived, but the number still stands at its old value and runs up to 101 in the
  // time that follows.
  EXPECT_EQ(TextOf("m_textAtk"), "100");
  person.Wait(0.2F);
  EXPECT_EQ(TextOf("m_textAtk"), "101");
}

TEST_F(CharactersTest, AHoldEndsWhereItCannotGoOn) {
  struct Case {
    const char* What;
    int Level;
    int Exp;
    int LevelAfter;
    std::vector<int> Asked;
    const char* Seen;
  };
  // With 4 experience the steps 1 and 2 are paid and the 1 left is short of the next 3, so the
  // hold ends at level 3. The others end at the grade's limit of 50, or before level 20, which has
  // to be taken in the skill popup; from 19 that means no request at all.
  for (const Case& one : {Case{"can pay no more", 1, 4, 3, {2}, "m_uiNeedCurrencyBar"},
                          {"the grade's limit", 48, 10'000, 50, {2}, "m_accountLevelDescriptionGo"},
                          {"a skill is next", 19, 10'000, 19, {}, "UISkillUpgradePopup"},
                          {"a skill is next but one", 18, 10'000, 19, {1}, "UISkillUpgradePopup"}}) {
    const auto hero = Own("a", one.Level);
    Give(ItemID::CharacterEXP, one.Exp);
    Show(hero);
    person.Hold(kButton, 0.9F);
    person.Wait(0.5F);
    EXPECT_EQ(hero->Level(), one.LevelAfter) << one.What;
    EXPECT_EQ(LevelsAsked(), one.Asked) << one.What;
    EXPECT_TRUE(person.Sees(one.Seen)) << one.What;
    // The cases share one player: an open popup would cover the next sheet, and the old "a" has to
    // go before another one is made.
    if (Ui().IsPopupOpened()) Ui().GetCurrentPopup()->Close();
    person.Wait(0.5F);
    Ui().Close(UIType::kCharacterInfo);
    EditPlayer().TempCharacterInfos.clear();
  }
}

TEST_F(CharactersTest, ASkillsLevelIsTakenInItsPopup) {
  const auto hero = Own("a", 19);
  Show(hero);
  person.Tap(kButton);
  person.Wait(0.5F);
  EXPECT_EQ(TextOf("m_textCurrentName"), "Hot Tray Coming Through (Lv.1)");
  EXPECT_EQ(TextOf("m_textNextName"), "Hot Tray Coming Through (Lv.2)");
  person.Tap("UISkillUpgradePopup/PopupFrame/button");
  person.Wait(0.5F);
  EXPECT_EQ(hero->Level(), 20);
  EXPECT_THAT(LevelsAsked(), ElementsAre(1));
  // Level 20 is paid with 19 experience, so neither opening the popup nor its button may charge
  // twice.
  EXPECT_EQ(Player().CharacterEXP(), 10'000 - 19);
  EXPECT_FALSE(Ui().IsPopupOpened());
}

TEST_F(CharactersTest, ARowOfQuickTapsGoesOnThroughThatPopup) {
  const auto hero = Own("a", 18);
  Show(hero);
  // The position is read once, before the popup covers the button. The blind taps then hit
  // whatever lies there, so the popup's own button must take them too.
  const auto button = person.Find(kButton).WorldRect().Center();
  for (int taps = 0; taps < 8; ++taps) {
    person.TapBlindly(button);
    person.Wait(0.45F);
  }
  EXPECT_GE(hero->Level(), 22);
}

// The connection fails for a while, and then the server refuses the first of two holds: the second one stands on the
// level before it.
TEST_F(CharactersTest, WhatTheServerRefusesIsTakenBack) {
  const auto hero = Own("a");
  Show(hero);
  Server->KeepsSilent().Refuses(static_cast<int>(protocol::RequestErrorType::kCouponExpired));
  Call<> retry;
  // Keeps the popup's OK action instead of pressing it, so the test chooses when to retry. The
  // lambda refers to a local variable, which is why the last line has to replace it before the
  // test ends.
  Screens::Ask = [&retry](const MessageSettings& popup) { retry = popup.ok; };
  person.Hold(kButton, 0.5F);
  EXPECT_EQ(hero->Level(), 4);
  person.Hold(kButton, 0.3F);
  EXPECT_EQ(hero->Level(), 6);
  person.WaitFor([&retry] { return !!retry; }, 60);
  retry();
  person.Wait(5);
  // The first hold took 3 levels and is refused; the second took 2 and is granted. From level 1
  // that gives 3, and the costs are counted anew: 1 + 2 experience instead of the 4 + 5 first
  // charged for levels 4 and 5, and 20 gold.
  EXPECT_EQ(hero->Level(), 3);
  EXPECT_EQ(Player().CharacterEXP(), 10'000 - 1 - 2);
  EXPECT_EQ(Player().Gold(), 10'000 - 20);
  Screens::Ask = [](const MessageSettings&) {};
}

TEST_F(CharactersTest, AHoldIsSentWhenTheSheetCloses) {
  const auto hero = Own("a");
  Show(hero);
  person.Press(person.Find(kButton).WorldRect().Center());
  person.Wait(0.3F);
  // The finger is still down here, so closing the sheet has to send the two levels; the release
  // comes too late for that.
  Ui().Close(UIType::kCharacterInfo);
  person.Release();
  EXPECT_THAT(LevelsAsked(), ElementsAre(2));
}

TEST_F(CharactersTest, DuringATutorialEachLevelIsSentAtOnce) {
  TellStory({.IsTutorialShowing = [] { return true; }});
  Show(Own("a"));
  person.Hold(kButton, 0.9F);
  // Takes the tutorial back, so that its answer does not outlast this test.
  TellStory({});
  // A hold of this length would bring several levels elsewhere; here it ends after a single one.
  EXPECT_THAT(LevelsAsked(), ElementsAre(1));
}

// Who is more than 20 levels behind the strongest may take many levels at once, up to the next one of a skill.
TEST_F(CharactersTest, StragglersMayCatchUpAtOnce) {
  const auto strongest = Own("strongest", 41);
  const auto hero = Own("a", 21);
  LevelSyncManager::Instance()->InitCharacterSyncLevel();
  Show(hero);
  person.Tap(kButton);
  EXPECT_FALSE(person.Sees("m_buttonLevelupOnce")) << "20 levels";

  strongest->SetLevel(43);
  hero->SetLevel(1);
  Show(hero);
  // Throws away the request of the first tap, so that the check below sees what was asked from
  // level 1 on.
  LevelsAsked();
  person.Tap(kButton);
  EXPECT_TRUE(person.Sees(Texts().GetString("ui_main_42", 40)));
  person.Wait(5.1F);
  EXPECT_FALSE(person.Sees("m_buttonLevelupOnce"));

  person.Tap(kButton);
  person.Tap("m_buttonLevelupOnce");
  person.Wait(0.2F);
  EXPECT_EQ(hero->Level(), 40);
  // Two taps lead from 1 to 3 and the offer adds the 37 up to 40. The 21 in the next line paid for
  // the tap at level 21, and the steps from 1 to 40 cost 39 * 40 / 2 = 780.
  EXPECT_THAT(LevelsAsked(), ElementsAre(1, 1, 37));
  EXPECT_EQ(Player().CharacterEXP(), 10'000 - 21 - 39 * 40 / 2);

  person.Tap(kButton);
  EXPECT_FALSE(person.Sees("m_buttonLevelupOnce"));
}

TEST_F(CharactersTest, AnOfferThatTheHoldHasPassedDoesNothing) {
  Own("strongest", 45);
  const auto hero = Own("a", 18, 2);
  LevelSyncManager::Instance()->InitCharacterSyncLevel();
  Give(ItemID::CharacterEXP, 200);
  Show(hero);
  person.Hold(kButton, 0.7F);
  // The offer names level 20, but the hold has already reached 22. It is still on screen, and a
  // tap on it must neither lower the level nor ask or charge for anything beyond the four held
  // levels.
  EXPECT_EQ(hero->Level(), 22);
  EXPECT_TRUE(person.Sees(Texts().GetString("ui_main_42", 20)));
  person.Tap("m_buttonLevelupOnce");
  person.Wait(0.2F);
  EXPECT_EQ(hero->Level(), 22);
  EXPECT_THAT(LevelsAsked(), ElementsAre(4));
  EXPECT_EQ(Player().CharacterEXP(), 200 - 18 - 19 - 20 - 21);
}

TEST_F(CharactersTest, CommonLevelsAreNotTakenOneByOne) {
  const auto hero = Own("a");
  hero->IsLevelSyncCharacter = true;
  LevelSyncManager::Instance()->SyncLevel = 30;
  Show(hero);
  EXPECT_EQ(TextOf("m_textLevel"), "30");
  EXPECT_TRUE(person.Sees("m_traineesDescriptionGo"));
  EXPECT_TRUE(person.Sees(kBlocked));
  // Second case: the common level has passed its limit, and the sheet shows the way to level sync
  // instead of either level button.
  hero->IsLevelSyncCharacter = false;
  LevelSyncManager::Instance()->IsExceedLevel = true;
  Show(hero);
  EXPECT_TRUE(person.Sees("m_unlimitLevelGo"));
  EXPECT_TRUE(person.Sees("m_buttonLevelSyncGo"));
  EXPECT_FALSE(person.Sees(kBlocked) || person.Sees(kButton));
}

}  // namespace
