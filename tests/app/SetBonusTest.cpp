/*
 * Checks which set bonuses light up for a party, in the small panel and in the popup of all
 * bonuses, and that battles use their figures again. The fixture brings a stronger new player to
 * the party screen, and each test starts from there. What is lit is read from the colour of the
 * labels, so a change of those colours in the game must be followed in LitLines and LitTiers.
 */
#include "app/GameTest.h"
#include "battleview/CharacterInstance.h"
#include "engine/FrameLoop.h"
#include "features/campaign/party/UISynergyPopup.h"
#include "ui/widgets/UICharacterBuffPanel.h"
#include "ui/widgets/UISetBonusRow.h"

using namespace game;
using ::testing::ElementsAre;

namespace {

// A new player on the party screen. Tamsin, Odo and Nettie are the first party's three from Halvenor.
class SetBonusOfAParty : public GameTest {
 protected:
  SetBonusOfAParty() {
    Start();
    // Two heroes of level 1 would lose against the three of the first stage.
    ReachMainScene([](protocol::UserLoginResultMessage& player) {
      for (const auto& hero : player.CharacterInfos) hero->Level = 10;
    });
    Tap(kPlay);
  }

  // The beginnings of the panel's lines that are lit.
  std::vector<std::string> LitLines() const {
    std::vector<std::string> lines;
    for (const Label* text : person->Find("m_panel").GetAllBelow<Label>()) {
      // The colon picks out the beginnings of lines from the panel's other labels, and full white
      // is the colour of a lit one.
      if (text->GetText().ends_with(':') && text->Tint() == Color{255, 255, 255, 255}) lines.push_back(text->GetText());
    }
    return lines;
  }
  // The tiers that are lit in the popup of all set bonuses, such as "Halvenor 3".
  std::vector<std::string> LitTiers() const {
    std::vector<std::string> tiers;
    for (const auto* row : person->Find("UISynergyPopup").GetAllBelow<UIBattleSetBonusBuff>()) {
      for (const Label* text : row->GetNode().GetAllBelow<Label>()) {
        if (text->Tint() != Color{0x44, 0xFF, 0x00, 255}) continue;
        // The first tier needs two members, so the position among the siblings plus 2 gives the
        // number: the second tier, at index 1, is the one for 3.
        const int members = text->GetNode().Parent()->SiblingIndex() + 2;
        tiers.push_back(Format("{0} {1}", row->GetNode().Find("m_title")->Get<Label>()->GetText(), members));
      }
    }
    return tiers;
  }
  // All that were ever built for Tamsin and Odo, in use or not.
  static std::vector<Weak<CharacterInstance>> Figures() {
    // Weak references do not keep a figure alive, so holding this list across a battle does not
    // itself prevent the figures from being destroyed.
    std::vector<Weak<CharacterInstance>> figures;
    for (CharacterInstance* view : engine::Frames().Root().GetAllBelow<CharacterInstance>()) {
      if (view->TemplateName() == "tamsin" || view->TemplateName() == "odo") figures.emplace_back(view);
    }
    return figures;
  }
  void Fight() {
    Tap(kFight);
    person->WaitFor("UIBattleResult", 120);
    person->Wait(0.5f);
  }
};

TEST_F(SetBonusOfAParty, TwoOfOneRealmSeeTheirTierAndWinWithFiguresThatAreUsedAgain) {
  // Takes three of the five heroes out again, which leaves the two from Halvenor whose tier is
  // checked below.
  for (const char* hero : {"3", "4", "5"}) Tap(std::string("m_characters/Content/") + hero);
  Tap("m_mySetBonuses/m_cells[0]");
  Look("set-bonus");
  EXPECT_THAT(LitLines(), ElementsAre("Halvenor 2 :"));
  EXPECT_THAT(TextOf("m_textValues[0]"), ::testing::HasSubstr(" <color=#42FF00>+"));
  Tap("m_mySetBonuses/m_cells[0]");
  EXPECT_FALSE(person->Sees("m_panel"));

  Fight();
  ASSERT_TRUE(person->Sees("Victory!"));
  Tap(kOnwards);
  const auto figures = Figures();
  // Guards the comparison at the end, which two empty lists would pass as well.
  ASSERT_GE(figures.size(), 2U);
  Tap(kPlay);
  Fight();
  // The same figures in any order: one built anew for the second battle would be an extra entry,
  // and one destroyed would be missing.
  EXPECT_THAT(Figures(), ::testing::UnorderedElementsAreArray(figures));
}

TEST_F(SetBonusOfAParty, ThePopupListsAllBonusesAndLightsThoseOfTheParty) {
  Tap("set-bonuses");
  EXPECT_EQ(person->Find("UISynergyPopup").GetAllBelow<UIBattleSetBonusBuff>().size(), 9U) << "none for no realm";
  EXPECT_EQ(TextOf("m_jobTextMemberNums[3]"), "5 of them");
  EXPECT_THAT(LitTiers(), ElementsAre("Halvenor 3"));

  using enum SynergyCategoryType;
  // Each entry names a category, a kind within it and the number of members, so {Realm, 3, 3}
  // lights "Daruzed 3". The lit tiers come out in the order of the popup's rows, not in the order
  // given here.
  Ui().Get<UISynergyPopup>()->SetActiveBuff({{Job, 5, 2}, {Realm, 3, 3}, {Realm, 1, 2}});
  EXPECT_THAT(LitTiers(), ElementsAre("Halvenor 2", "Daruzed 3", "Healer 2"));

  person->Back();
  Settle();
  Tap("m_clearAllButton");
  Tap("set-bonuses");
  EXPECT_THAT(LitTiers(), ::testing::IsEmpty());
}

TEST_F(SetBonusOfAParty, FourLightTheThirdLine) {
  Tap("m_enemySetBonuses/m_cells[0]");
  Look("set-bonus-enemy");
  // Four members are set on the open panel by hand. Only the line for exactly that number may be
  // lit, not the lower ones as well.
  person->Find("m_panel").Get<UICharacterBuffPanel>()->SetInfo({SynergyCategoryType::Realm, 1, 4});
  EXPECT_THAT(LitLines(), ElementsAre("Halvenor 4 :"));
  person->Back();
  Tap(kPlay);
  EXPECT_FALSE(person->Sees("m_panel")) << "it went with its screen";
}

}  // namespace
