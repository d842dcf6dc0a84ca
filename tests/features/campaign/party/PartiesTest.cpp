/*
 * Checks how the three parties of one stage share the player's characters. The fixture logs in
 * with stored decks, sets the stage and loads its parties; the tests change the current party and
 * read all three back through Places, a letter or dash for each slot. A kind may stand in one
 * party only, and EquipIndex counts slots across the parties.
 */
#include "features/campaign/party/Parties.h"

#include <gmock/gmock.h>

#include "player/PlayerTest.h"

using namespace game;
using protocol::DeckType;
using State = Parties::State;
using ::testing::ElementsAre;

namespace {

// A stage of three parties. a and twin are of one kind; all others have a kind of their own.
class SeveralParties : public PlayerTest {
 protected:
  SeveralParties() {
    Login({.CharacterInfos = {Character("a", 1), Character("twin", 1), Character("b", 1, 1, 1204),
                              Character("c", 1, 1, 7), Character("free", 1, 1, 8)},
           .DeckList = {Deck(DeckType::ChapterMultiParty01, {"gone", "a"}),
                        Deck(DeckType::ChapterMultiParty02, {"a", "twin", "b"}),
                        Deck(DeckType::ChapterMultiParty03, {"c"}), Deck(DeckType::Preset01, {"free", "b"}),
                        Deck(DeckType::ArenaDefenceGlobalMulty02, {"c"})}});
    Stage().SetCurrentStage(StageType::kChapter, 10107, 0, false);
    parties.Load(DeckType::Chapter);
  }
  std::string Places() const {
    std::string places;
    for (int party = 0; party < parties.Count(); ++party) {
      for (const auto& member : parties.At(party).Members()) places += member ? member->UID().substr(0, 1) : "-";
      places += party + 1 < parties.Count() ? " " : "";
    }
    return places;
  }
  std::vector<State> States() const {
    std::vector<State> states;
    for (const char* uid : {"a", "twin", "b", "c", "free"}) states.push_back(parties.StateOf(*Owned(uid)));
    return states;
  }

  Parties parties;
};

TEST_F(SeveralParties, HoldEachKindOnceAndNobodyWhoIsGone) {
  // "gone" is not owned, so its slot stays empty. Party 0 has a, so deck 2 loses both a and twin.
  // b keeps slot 2 of party 1: 1 * 5 + 2 = 7.
  EXPECT_EQ(Places(), "-a--- --b-- c----");
  EXPECT_EQ(Owned("b")->EquipIndex, 7);
  EXPECT_FALSE(Owned("twin")->IsEquip);
}

TEST_F(SeveralParties, TellWhoMayJoinTheCurrentOne) {
  using enum State;
  EXPECT_THAT(States(), ElementsAre(Check, Disable, OtherCheck, OtherCheck, Enable));
  // One logged victory makes party 1 the current one: a is used up, and b turns from OtherCheck to
  // Check.
  Stage().SetClearPartyStage(MakeRef<protocol::PlayLogInfo>());
  EXPECT_THAT(States(), ElementsAre(CantUse, Disable, Check, OtherCheck, Enable));
  EXPECT_EQ(parties.CurrentDeck(), DeckType::ChapterMultiParty02);
}

TEST_F(SeveralParties, AreStoredWithThePartyInEachPositionAndSentWithout) {
  Stage().SetCurrentPartyIndex(1);
  // Joining takes c out of party 2 and puts it in the first free slot here.
  parties.Join(Owned("c"));
  parties.Current().Move(2, 4);
  EXPECT_EQ(Places(), "-a--- c---b -----");
  EXPECT_EQ(Owned("b")->EquipIndex, 9);
  parties.Store();
  const auto stored = Player().GetDeckInfo(DeckType::ChapterMultiParty02);
  // Stored positions count across parties, 1 * 5 + 4 = 9, while the deck to be sent counts within
  // its own, 4.
  EXPECT_EQ(stored->Deck[1]->Position, 9);
  EXPECT_EQ(stored->CombatPower, parties.Current().CombatPower());
  EXPECT_EQ(parties.Current().ToDeck(stored->Type)->Deck[1]->Position, 4);
  parties.Load(DeckType::Chapter);
  EXPECT_EQ(Places(), "-a--- c---b -----");
}

TEST_F(SeveralParties, APresetReplacesTheCurrentOneAndTakesItsMembersFromTheOthers) {
  Stage().SetCurrentPartyIndex(2);
  parties.LoadPreset(DeckType::Preset01);
  // b leaves party 1 for the preset; c is not in the preset, so it ends up in no party.
  EXPECT_EQ(Places(), "-a--- ----- fb---");
  EXPECT_FALSE(Owned("c")->IsEquip);
}

TEST_F(SeveralParties, TheGlobalArenaHasThreeForAttackAndThreeForDefence) {
  Stage().SetCurrentStage(StageType::kArena, static_cast<int>(ArenaType::kGlobal), 0, false);
  parties.Load(DeckType::ArenaAttackGlobalMulty03);
  // Asking for the third deck still loads the group from its first.
  EXPECT_EQ(parties.FirstDeck(), DeckType::ArenaAttackGlobalMulty01);
  parties.Load(DeckType::ArenaDefenceGlobalMulty01);
  EXPECT_EQ(Places(), "----- c---- -----");
}

}  // namespace
