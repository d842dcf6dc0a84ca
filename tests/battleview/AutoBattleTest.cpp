/*
 * Tests the endless fight of the home screen through the shared AutoBattles object: who joins it,
 * which spawn points are taken, and what hiding, ending or changing the scene does to it. The
 * fixture gives the player two heroes; a test forms a party from them, shows the fight and lets
 * frames pass, because fighters and pictures follow with the frames.
 */
#include "battleview/AutoBattleViewer.h"

#include <algorithm>

#include "battleview/BattleViewTest.h"
#include "player/ClientDataManager.h"

namespace {

// The home screen's fight: two heroes in the middle, weak monsters who keep coming.
class AutoBattleTest : public BattleViewTest {
 protected:
  AutoBattleTest() {
    EditPlayer().CurrentChapter = 1;
    for (const char* uid : {"a1", "b2"}) {
      const auto hero = MakeRef<TempCharacterInfo>();
      hero->SetUID(uid);
      hero->SetDataID(1);
      hero->SetLevel(1);
      hero->SetGrade(1);
      EditPlayer().TempCharacterInfos.push_back(hero);
    }
  }
  // Replaces all decks by a single one. Positions follow the order of the list, as the size is
  // read before the new entry is added: the first gets 0, the second 1.
  static void FormParty(std::initializer_list<const char*> uids) {
    const auto deck = MakeRef(protocol::DeckInfo{.Type = protocol::DeckType::Chapter});
    for (const char* uid : uids) {
      deck->Deck.push_back(MakeRef(
          protocol::DeckGameCharacterInfo{.Position = static_cast<std::int32_t>(deck->Deck.size()), .UID = uid}));
    }
    EditPlayer().DeckList = {deck};
  }
  // Sorted, because the points are stored by fighter and the tests compare them by number.
  static std::vector<int> UsedPoints() {
    std::vector<int> points;
    for (const auto& [battleId, point] : AutoBattles().UsedSpawnPoints()) points.push_back(point);
    std::sort(points.begin(), points.end());
    return points;
  }
  static std::size_t Fighters() { return AutoBattles().Stage().Manager().TotalCharacters.size(); }
  static void FellFirstEnemy() {
    for (battle::BattleCharacter* fighter : AutoBattles().Stage().Manager().TotalCharacters) {
      // Returns at once after the removal, as the list being walked may have changed.
      if (fighter->Side == 2) return AutoBattles().Stage().Manager().RemoveFromBattle(*fighter);
    }
  }
};

TEST_F(AutoBattleTest, MonstersComeFromBothSidesWhileThereIsRoom) {
  // No hero has the id "gone", so his place stays empty and two heroes fight.
  FormParty({"a1", "gone", "b2"});
  AutoBattles().ShowAutoBattle();
  const auto first = UsedPoints();
  ASSERT_EQ(first.size(), 2u);
  // Points 0 to 2 are one side and 3 to 5 the other. Two are taken at first, so of the six further
  // calls four find room and the last two add nobody.
  EXPECT_TRUE(first[0] < 3 && first[1] >= 3);
  for (int i = 0; i < 6; ++i) AutoBattles().CreateAutoBattleEnemyCharacter();
  EXPECT_THAT(UsedPoints(), ::testing::ElementsAre(0, 1, 2, 3, 4, 5));
  person.NextFrame();
  EXPECT_EQ(Fighters(), 2u + 6u);
}

TEST_F(AutoBattleTest, WhoeverComesLaterHasHisPassivesToo) {
  FormParty({"a1"});
  AutoBattles().ShowAutoBattle();
  person.NextFrame();
  AutoBattles().CreateAutoBattleEnemyCharacter();
  person.NextFrame();
  std::vector<float> attacks;
  for (battle::BattleCharacter* fighter : AutoBattles().Stage().Manager().TotalCharacters) {
    if (fighter->Side == 2) attacks.push_back(fighter->GetCurrentStatValue(StatType::Atk));
  }
  // Two monsters are there from the start and the third joins a running battle; equal attack shows
  // that it was prepared in the same way.
  EXPECT_THAT(attacks, ::testing::ElementsAre(150, 150, 150));
}

TEST_F(AutoBattleTest, AFallenMonsterLeavesItsPlaceAtOnceAndCountsUntilItHasFaded) {
  FormParty({"a1"});
  AutoBattles().RewardBoxPos = [] { return engine::Vec2{0, 500}; };
  AutoBattles().ShowAutoBattle();
  person.Wait(0.1f);
  FellFirstEnemy();
  // The spawn point is free before the monster leaves the list of active ones, so a successor
  // could come while the fallen one still fades.
  person.WaitFor([] { return UsedPoints().size() == 1; });
  EXPECT_EQ(AutoBattles().ActivatedEnemies().size(), 2u);
  EXPECT_EQ(Shown(EffectType::AutoBattleDrop).size(), 1u);
  person.Wait(0.6f);
  EXPECT_EQ(AutoBattles().ActivatedEnemies().size(), 1u);
}

TEST_F(AutoBattleTest, HiddenItWaitsAndAnotherBattleEndsIt) {
  AutoBattles().ShowAutoBattle();
  EXPECT_FALSE(AutoBattles().IsInitialized()) << "there is nobody to fight";
  FormParty({"a1"});
  AutoBattles().ShowAutoBattle();
  person.Wait(0.2f);
  // Kept from here on, so that the same view can be asked after hiding, showing and cleaning up.
  const auto seen = AutoBattles().Stage().ViewOf(AutoBattles().ActivatedEnemies()[0]);
  EXPECT_TRUE(seen->IsVisible());
  AutoBattles().HideAutoBattle();
  const int frame = AutoBattles().Stage().Manager().Frame;
  person.Wait(0.2f);
  EXPECT_FALSE(seen->IsVisible());
  // The battle stands still while hidden and goes on from the same frame, instead of starting
  // anew.
  EXPECT_EQ(AutoBattles().Stage().Manager().Frame, frame);
  AutoBattles().ShowAutoBattle();
  EXPECT_TRUE(seen->IsVisible());
  person.Wait(0.1f);
  EXPECT_GT(AutoBattles().Stage().Manager().Frame, frame);
  AutoBattles().CleanUp();
  EXPECT_FALSE(seen->IsVisible());
  EXPECT_TRUE(AutoBattles().ActivatedEnemies().empty());
  EXPECT_EQ(Fighters(), 0u);
}

TEST_F(AutoBattleTest, NothingOfItIsSeenInTheNextScene) {
  FormParty({"a1"});
  AutoBattles().ShowAutoBattle();
  Effects().ShowEffect(EffectType::BlowEffect);
  engine::OpenScene("SampleBattle");
  EXPECT_TRUE(Shown(EffectType::BlowEffect).empty());
}

}  // namespace
