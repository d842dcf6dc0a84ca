/*
 * Plays through the strengthening tab as a user does: tap a target, fill its slots with materials,
 * confirm, and see what comes back. The list and the slots hold the same kind of character
 * picture, and the helpers read the character from it, so tests name characters by their ids. The
 * confirmation sends a request, and the tests then compare the player's data, the list and the
 * popups that follow. Bulk strengthening, refusals, warnings and the tutorial are covered as well.
 */
#include "features/characters/MenuTabsTest.h"
#include "features/characters/strengthen/UICharacterStrengthenItem.h"
#include "ui/Story.h"

using ::testing::ElementsAre;
using ::testing::IsEmpty;

namespace {

class StrengthenTab : public MenuTabsTest {
 protected:
  // Takes back the tutorial state that the last test sets, even when an assertion ends that test
  // early.
  ~StrengthenTab() override { TellStory({}); }

  void Open() { OpenTab(UICharacterMenu::TapType::kUpgrade); }
  static std::string UidOf(const Node& item) {
    return item.GetAllBelow<UICharacterItem>().at(0)->UICharacterItemData->TempCharacterInfo->UID();
  }
  static std::vector<std::string> Listed() {
    std::vector<std::string> uids;
    for (const auto* item : Shown<UICharacterStrengthenItem>()) uids.push_back(UidOf(item->GetNode()));
    return uids;
  }
  // Finds the item anew on each call, since the list changes with the choice. A character that is
  // not listed fails the test instead of being passed over.
  void Touch(std::string_view uid) {
    for (const auto* item : Shown<UICharacterStrengthenItem>()) {
      if (UidOf(item->GetNode()) == uid) return person.TapAt(item->GetNode().WorldPosition());
    }
    ADD_FAILURE() << uid << " is not listed";
  }
  void Pick(std::initializer_list<const char*> uids) {
    for (const char* uid : uids) {
      Touch(uid);
      // The picture flies to its slot and touches are disabled meanwhile, so the next tap has to
      // wait for its end.
      person.Wait(0.6F);
    }
  }
  static void OwnThreeCopies() {
    for (const char* uid : {"a", "b", "c"}) Own(uid, 1, 54, 2);
  }
  void ConfirmThreeCopies() {
    Open();
    // The first pick becomes the target. The materials are picked out of alphabetical order, so
    // the request shows whether the order of the slots is kept.
    Pick({"a", "c", "b"});
    Tap("m_strengthenButton");
    Tap("UICharacterStrengthenPopup/PopupFrame/strengthen");
  }
};

TEST_F(StrengthenTab, ListsThoseWhoCanRiseFirstAndNarrowsToATargetsMaterials) {
  OwnThreeCopies();
  Own("common", 1, 1, 1);
  Own("heroic", 1, 101, 4);
  Own("voziv", 1, 60, 2);
  Own("capped", 1, 55, 6);
  Open();
  // "common" is missing, as it cannot be strengthened at all. "capped" is at the end of its
  // grades, but stays listed because it may serve as material.
  const auto all = ElementsAre("a", "b", "c", "heroic", "voziv", "capped");
  EXPECT_THAT(Listed(), all);
  Pick({"capped"});
  EXPECT_FALSE(person.Sees("m_slotsGo"));
  Pick({"b"});
  // The target leads its own list, and those that cannot be its material disappear. A second tap
  // on it brings all of them back.
  EXPECT_THAT(Listed(), ElementsAre("b", "a", "c"));
  Pick({"b"});
  EXPECT_THAT(Listed(), all);

  Pick({"b"});
  Tap("filter-2");
  // A change of the realm filter drops the chosen target too, so its slots go away with it.
  EXPECT_THAT(Listed(), ElementsAre("voziv"));
  EXPECT_FALSE(person.Sees("m_slotsGo"));
  Tap("filter-3");
  EXPECT_TRUE(person.Sees("m_emptyGo"));
}

TEST_F(StrengthenTab, TheButtonIsLitExactlyWhileAllSlotsAreFilled) {
  OwnThreeCopies();
  Own("needs nobody", 1, 70, 5);
  Open();
  Pick({"a", "b"});
  EXPECT_FALSE(person.Sees("m_strengthenButton"));
  Pick({"c"});
  EXPECT_TRUE(person.Sees("m_strengthenButton"));
  Tap("m_uiGradeMaterialSlots[0]");
  EXPECT_FALSE(person.Sees("m_strengthenButton"));
  // Slot 0 was emptied and "b" fills it again, but "c" is still in slot 1, so this tap takes it
  // out and one slot stays empty.
  Pick({"b", "c"});
  EXPECT_FALSE(person.Sees("m_strengthenButton")) << "a second tap takes a material out";
  Tap("target");
  // A target without any slots is complete as soon as it is chosen.
  Pick({"needs nobody"});
  EXPECT_TRUE(person.Sees("m_strengthenButton"));
}

TEST_F(StrengthenTab, TheMaterialsLeaveAndTheirEquipmentComesBack) {
  OwnThreeCopies();
  const auto hat = Wear("b", "hat");
  const auto member = MakeRef(protocol::DeckGameCharacterInfo{.UID = "c"});
  EditPlayer().DeckList.push_back(MakeRef(protocol::DeckInfo{.Deck = {member}}));
  ConfirmThreeCopies();
  const auto wish = LastRequest<protocol::CharacterStrengthenReqeust>()->TargetMaterialList[0];
  EXPECT_EQ(wish->TargetUID, "a");
  EXPECT_THAT(wish->MaterialUIDList, ElementsAre("c", "b"));
  EXPECT_EQ(Player().GetCharacterInfo("a")->Grade(), 3);
  // The material "c" was a member of a preset and must leave it together with the roster.
  EXPECT_THAT(Player().DeckList[0]->Deck, IsEmpty());
  EXPECT_THAT(Listed(), ElementsAre("a")) << "already behind the success screen";
  EXPECT_EQ(TextOf("m_textsBefore[2]"), "100");
  EXPECT_EQ(TextOf("m_textsAfter[2]"), "200");

  // Leaving the success screen leads on to the items given back. The hat was worn by a material:
  // it is no longer worn, but not lost.
  person.Back();
  person.Wait(0.5F);
  EXPECT_TRUE(Ui().IsOpen(UIType::kGetItem));
  EXPECT_FALSE(hat->IsEquipped());
  EXPECT_THAT(Listed(), ElementsAre("a"));
  EXPECT_FALSE(person.Sees("m_uiNotices[1]"));
}

TEST_F(StrengthenTab, TheConfirmationCountsTheTargetsEquipmentAtBothGrades) {
  OwnThreeCopies();
  Wear("a", "ladle")->BuffValueDict = {{2, 30}};
  Open();
  Pick({"a", "b", "c"});
  Tap("m_strengthenButton");
  // Attack is 100 at grade 2 and 200 at grade 3. The target keeps its ladle, so 30 is added on
  // both sides; the comparison must not show it as a gain.
  EXPECT_EQ(TextOf("m_textsBefore[2]"), "130");
  EXPECT_EQ(TextOf("m_textsAfter[2]"), "230");
}

TEST_F(StrengthenTab, WithNothingToReturnNoRewardIsShown) {
  OwnThreeCopies();
  // The answer carries an empty reward, so after the success screen no window for received items
  // may open.
  Server->Answers(protocol::CharacterStrengthenResult{.RewardResult = MakeRef<protocol::RewardResultInfo>()});
  ConfirmThreeCopies();
  Tap("OK");
  EXPECT_FALSE(Ui().IsPopupOpened());
  EXPECT_FALSE(Ui().IsOpen(UIType::kCharacterStrengthenSuccess));
}

TEST_F(StrengthenTab, ARefusalChangesNothing) {
  OwnThreeCopies();
  Server->Refuses(static_cast<int>(protocol::RequestErrorType::kCharacterMaterialGradeInvalid));
  ConfirmThreeCopies();
  // A refusal is final and not tried again. The popup stays open over the filled slots, so the
  // player can go back and choose differently.
  EXPECT_EQ(Server->Requests.size(), 1U);
  EXPECT_EQ(Player().TempCharacterInfos.size(), 3U);
  EXPECT_EQ(Player().GetCharacterInfo("a")->Grade(), 2);
  EXPECT_TRUE(Ui().IsOpen(UIType::kCharacterStrengthenPopup));
  EXPECT_TRUE(person.Sees("m_strengthenButton"));
}

TEST_F(StrengthenTab, OnlyOneWarningComesBeforeTheConfirmation) {
  Own("target", 1, 101, 6);
  Own("higher", 1, 101, 8);
  Own("heroic", 1, 102, 6);
  Own("rare", 1, 54, 6);
  Open();
  Pick({"target"});
  // Both warnings would fit the heroic material, since a higher copy of the target exists in
  // either round, yet just the one about materials appears. The rare one leaves the other warning.
  for (const auto& [material, warning] : {std::pair("heroic", "m_materialsText"), {"rare", "m_higherCopyText"}}) {
    Pick({material});
    Tap("m_strengthenButton");
    EXPECT_TRUE(person.Sees(warning)) << material;
    Tap("ok");
    EXPECT_TRUE(Ui().IsOpen(UIType::kCharacterStrengthenPopup));
    EXPECT_FALSE(Ui().IsOpen(UIType::kStrengthenCheck));
    person.Back();
    person.Wait(0.5F);
    // Tapping the material again takes it out and keeps the target, which the next round needs.
    Pick({material});
  }
}

TEST_F(StrengthenTab, AllAtOnceThenTheSuggestedOnes) {
  OwnThreeCopies();
  for (const char* uid : {"d", "e", "f"}) Own(uid, 1, 55, 2);
  const auto hat = Wear("f", "hat");
  Open();
  EXPECT_FALSE(person.Sees("m_suggestButton"));
  Tap("m_fastButton");
  Tap("strengthen");
  EXPECT_EQ(LastRequest<protocol::CharacterStrengthenReqeust>()->TargetMaterialList.size(), 2U);
  EXPECT_FALSE(hat->IsEquipped());
  Tap("OK");
  // Six characters became two sets, so two targets of grade 3 remain. These are no copies of each
  // other, which is why the rest is left to the suggestions.
  EXPECT_THAT(Listed(), ElementsAre("d", "a"));

  Tap("m_suggestButton");
  Tap("strengthen");
  // The suggestion uses "a" as material for "d", which rises to grade 4. Nobody is left to
  // combine, so the fast button is greyed out.
  EXPECT_THAT(Listed(), ElementsAre("d"));
  EXPECT_EQ(Player().GetCharacterInfo("d")->Grade(), 4);
  EXPECT_TRUE(person.Sees("m_fastButtonOff"));
  EXPECT_FALSE(Ui().IsPopupOpened());
}

TEST_F(StrengthenTab, TouchesComeBackWhenItIsClosedDuringAFlight) {
  OwnThreeCopies();
  // The first round closes the menu while a target is flying and the second while a material is.
  // Either way the end of the flight never comes to give the touches back, so closing has to do
  // it.
  for (const bool isMaterial : {false, true}) {
    Open();
    if (isMaterial) Pick({"a"});
    Touch("b");
    person.Wait(0.1F);
    EXPECT_TRUE(Ui().IsTouchDisabled());
    Ui().Close(UIType::kCharacterMenu);
    EXPECT_FALSE(Ui().IsTouchDisabled());
  }
}

TEST_F(StrengthenTab, ALessonFindsItsCopiesByName) {
  Own("stronger", 9, 55, 2);
  OwnThreeCopies();
  // The story has to say that a tutorial is showing before the tab opens. Then the three copies
  // come first, although "stronger" has level 9, and carry the names the lesson looks for.
  TellStory({.IsTutorialShowing = [] { return true; }});
  Open();
  EXPECT_THAT(Listed(), ElementsAre("a", "b", "c", "stronger"));
  Tap("StrengthenTutorial_0");
  EXPECT_THAT(Listed(), ElementsAre("a", "b", "c", "stronger")) << "they stay in sight";
  for (const char* name : {"StrengthenTutorial_1", "StrengthenTutorial_2"}) Tap(name);
  EXPECT_EQ(UidOf(person.Find("target")), "a");
  EXPECT_EQ(UidOf(person.Find("m_uiGradeMaterialSlots[0]")), "b");
  EXPECT_EQ(UidOf(person.Find("m_uiGradeMaterialSlots[1]")), "c");
}

}  // namespace
