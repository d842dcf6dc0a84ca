/*
 * Checks the collection tab, where copies of a character earn rewards step by step and the
 * experience from them raises a level with bonuses. Each test but the preview and the list of
 * levels first writes copies into the player with Collect, then opens the tab and reads or taps
 * its cards. The expected numbers come from the step, reward and level tables of the base fixture.
 */
#include "features/characters/MenuTabsTest.h"
#include "features/characters/collection/UICharacterDictionrayItem.h"
#include "gamedata/tables/CharacterData.h"

using ::testing::ElementsAre;

namespace {

class CollectionTest : public MenuTabsTest {
 protected:
  void Open() { OpenTab(UICharacterMenu::TapType::kCollection); }
  static void Collect(int id, int count, int claimedStep = 0) {
    // The claimed step is the ID of a CharacterEncExpData row, not a count within the grade: a
    // rare character has rows 1 and 2, a heroic one 3 and 4. With 0 nothing is claimed, and the
    // first row of the born grade is next.
    Player().EncyclopediaInfo->CharacterEncInfoList.push_back(MakeRef(
        protocol::EncyclopediaCharacterInfo{.CharacterDataID = id, .Count = count, .LastRewardedLevel = claimedStep}));
  }
  static Node& Card(int id) {
    for (const auto* item : Shown<UICharacterDictionrayItem>()) {
      if (item->CharacterData->ID == id) return item->GetNode();
    }
    // A missing card ends the test here, as there is no node to return a reference to.
    throw std::runtime_error("No card");
  }
  // The texts on a card.
  static std::string Reads(int id) {
    std::string texts;
    for (const auto* label : Card(id).GetAllBelow<Label>()) {
      if (label->IsVisible()) texts += (texts.empty() ? "" : " ") + engine::ReadTags(label->GetText()).Letters;
    }
    return texts;
  }
  void TapCard(int id) {
    person.TapAt(Card(id).WorldPosition());
    person.Wait(0.6F);
  }
};

TEST_F(CollectionTest, ShowsEveryCharacterThatIsNotHiddenWithItsNextStep) {
  Collect(54, 3, 1);
  Collect(55, 5, 1);
  Collect(60, 9, 2);
  Collect(101, 1);
  Collect(102, 1, 3);
  Collect(1, 4);
  Open();
  std::vector<int> ids;
  for (const auto* item : Shown<UICharacterDictionrayItem>()) ids.push_back(item->CharacterData->ID);
  // Born grade comes first and ID second, both from high to low. Character 300 is absent because
  // it is hidden.
  EXPECT_THAT(ids, ElementsAre(102, 101, 70, 60, 55, 54, 1));
  EXPECT_EQ(Reads(54), "3/5");
  // Three of five copies fill three fifths of the full width of 108.07.
  EXPECT_NEAR(Card(54).Find("m_countBar/m_fill")->Size().X, 64.84, 0.01);
  EXPECT_EQ(Reads(55), "5/5 1,200") << "a package";
  EXPECT_EQ(Reads(60), Says("mn_chr_Enc_08"));
  EXPECT_EQ(Reads(101), "1/1 10");
  EXPECT_NEAR(Card(102).Find("m_countBar/m_fill")->Size().X, 108.07, 0.01) << "a step that asks for no copies";
  EXPECT_EQ(Reads(1), "") << "its born grade has no steps";
  EXPECT_EQ(Reads(70), "");
  EXPECT_TRUE(Card(70).Find("m_lockGo")->IsActive());
  EXPECT_FALSE(Card(1).Find("m_lockGo")->IsActive());
}

TEST_F(CollectionTest, AFinishedCharacterDoesNotReadTheStepsOfTheNextGrade) {
  // Row 2 is the last one for rare characters. Row 3 belongs to the heroic grade and asks for one
  // copy, so reading on by ID alone would offer a reward for these nine copies.
  Collect(60, 9, 2);
  Open();
  EXPECT_TRUE(person.Sees("m_rewardAllButtonOff"));
  EXPECT_FALSE(person.Sees("m_uiNotices[2]"));
}

TEST_F(CollectionTest, ATapClaimsOneStepWithoutAPopup) {
  Collect(54, 5);
  Open();
  TapCard(54);
  EXPECT_EQ(LastRequest<protocol::EncyclopediaRewardRequest>()->CharacterDataID, 54);
  EXPECT_FALSE(Ui().IsPopupOpened());
  EXPECT_EQ(TextOf("m_textExp"), "5/12");
  EXPECT_EQ(Reads(54), "5/5 1,200");
  EXPECT_TRUE(person.Sees("m_uiNotices[2]"));
  TapCard(54);
  EXPECT_FALSE(person.Sees("m_uiNotices[2]"));
  EXPECT_TRUE(person.Sees("m_rewardAllButtonOff"));
}

TEST_F(CollectionTest, ANewLevelFollowsTheRewardOfAllAndThenCounts) {
  // Three first steps give 3 x 5 = 15 experience. Level 1 needs 12, so the player reaches level 2
  // with 3 left over.
  for (const int id : {54, 55, 60}) Collect(id, 1);
  Open();
  Server->Answers(protocol::EncyclopediaRewardResult{.RewardResult = MakeRef<protocol::RewardResultInfo>()});
  Tap("m_rewardAllButton");
  EXPECT_EQ(TextOf("m_encyclopediaExpItemIcon/m_textValue"), "15");
  EXPECT_FALSE(Ui().IsOpen(UIType::kCharacterDictionrayLevelUp));
  const engine::Vec2 below{0, -380};  // beside the popup, and on the button of the screen that follows
  person.TapAt(below);
  person.Wait(0.3F);
  person.TapBlindly(below);
  EXPECT_EQ(TextOf("m_textValues[1]"), "7");
  // Bonuses of all levels reached add up: 1 from level 1 and 4 from level 2.
  EXPECT_EQ(Player().EncyclopediaBuffValueDict.At(2), 5);
  Tap("OK");
  EXPECT_EQ(person.Find("m_expBar").Get<Gauge>()->Value(), 1) << "the last level";
  EXPECT_EQ(TextOf("m_textExp"), "3");

  Tap("info");
  EXPECT_EQ(TextOf("m_totalBonuses/node/m_textValues[0]"), "5");
  Tap("levels");
  person.Back();
  EXPECT_TRUE(person.Sees("m_statusPanel"));
}

TEST_F(CollectionTest, TheListOfLevelsOpensAtThePlayersLevel) {
  std::string levels;
  for (int level = 1; level <= 41; ++level) levels += Format("{0} Buff1=2 BuffValue1=1.0\n", level);
  const DesignData many{{"EncyclopediaData", levels}, {"BuffData", "2 StatType=3"}};
  // With 41 levels the position runs from 1 at the first to 0 at the last: level 31 gives (41 -
  // 31) / 40 = 0.25. Level 50 lies beyond the table and stops at the end.
  for (const auto& [level, position] : {std::pair(31, 0.25), {1, 1}, {50, 0}}) {
    Player().EncyclopediaInfo->Level = level;
    Ui().Open(UIType::kCharacterDictionray);
    person.Wait(0.5F);
    Tap("levels");
    EXPECT_NEAR(person.Find("m_levels").Get<ScrollView>()->Position().Y, position, 0.01) << level;
    Tap("UICloseButton");
  }
}

TEST_F(CollectionTest, ThePreviewWalksThroughOneBornGradeAndLeavesTheTabAsItWas) {
  Open();
  TapCard(70);
  const auto name = [this] { return TextOf("UICharacterInfo/node/m_textName"); };
  EXPECT_EQ(name(), Says("ch_name_4"));
  // Character 70 is the last heroic card, so the next one wraps round to 102 instead of going on
  // to the rare 60.
  Tap("next");
  EXPECT_EQ(name(), Says("ch_name_6"));
  person.Back();
  person.Wait(0.2F);
  EXPECT_TRUE(person.Sees("m_rewardAllButtonOff"));
  EXPECT_TRUE(Server->Requests.empty());
}

}  // namespace
