/*
 * Checks a single party and the roster from which it is filled. The fixture loads a chapter deck
 * into Parties, and Formed gives the current party, which the tests change by moving, removing,
 * inviting and clearing. Places reads the slots back, while IsEquip and EquipIndex show that the
 * characters themselves follow each change. Guests stand apart: they hold their slot against moves
 * and clearing, and are left out of the deck.
 */
#include "features/campaign/party/Party.h"

#include <gmock/gmock.h>

#include "features/campaign/party/PartyRoster.h"
#include "player/PlayerTest.h"

using namespace game;
using protocol::DeckType;

namespace {

// "a - b - -": who stands where. a and b are of one kind, c and d of another.
class PartyTest : public PlayerTest {
 protected:
  PartyTest() {
    Login({.CharacterInfos = {Character("a", 1), Character("b", 2), Character("c", 3, 1, 1204),
                              Character("d", 3, 2, 1204)},
           .DeckList = {Deck(DeckType::Chapter, {"a", "gone", "c"}), Deck(DeckType::Preset03, {"d"})}});
    parties.Load(DeckType::Chapter);
  }
  std::string Places() {
    std::string places;
    for (int slot = 0; slot < Party::kSize; ++slot) {
      places += (slot == 0 ? "" : " ") + (Formed().At(slot) ? Formed().At(slot)->UID() : "-");
    }
    return places;
  }
  static Ref<TempCharacterInfo> Guest(int dataID) {
    const auto guest = MakeRef<TempCharacterInfo>();
    guest->SetUID("guest");
    guest->SetDataID(dataID);
    guest->IsFixedCharacter = true;
    return guest;
  }

  Party& Formed() { return parties.Current(); }

  Parties parties;
};

TEST_F(PartyTest, HoldsThoseOfItsDeckWhomThePlayerStillOwns) {
  EXPECT_EQ(Places(), "a - c - -");
  EXPECT_EQ(Formed().CombatPower(), 400);
  EXPECT_EQ(Owned("c")->EquipIndex, 2);
  parties.LoadPreset(DeckType::Preset03);
  EXPECT_EQ(Places(), "d - - - -");
  EXPECT_FALSE(Owned("c")->IsEquip);
  // No deck is stored for this preset, so loading it empties the party instead of keeping d.
  parties.LoadPreset(DeckType::Preset04);
  EXPECT_EQ(Places(), "- - - - -");
}

TEST_F(PartyTest, MembersMoveAndChangePlaces) {
  // Moving onto a taken slot swaps the two, so c comes to slot 0; moving onto a free one leaves
  // the old slot empty.
  EXPECT_TRUE(Formed().Move(0, 2));
  EXPECT_EQ(Places(), "c - a - -");
  EXPECT_TRUE(Formed().Move(2, 4));
  EXPECT_EQ(Places(), "c - - - a");
  EXPECT_EQ(Owned("a")->EquipIndex, 4);
  EXPECT_FALSE(Formed().Move(1, 3)) << "nobody is there";
  Formed().Remove(0);
  EXPECT_EQ(Formed().FirstFree(), 0);
  EXPECT_FALSE(Owned("c")->IsEquip);
}

TEST_F(PartyTest, AGuestTakesThePlaceOfHisKindAndKeepsIt) {
  // The guest is of c's kind, so he takes slot 2 from c.
  Formed().Invite(Guest(1204));
  EXPECT_EQ(Places(), "a - guest - -");
  // A guest can neither be moved nor be pushed away by a move onto his slot.
  EXPECT_FALSE(Formed().Move(2, 1));
  EXPECT_FALSE(Formed().Move(0, 2));
  // He fights along, so there are two participants, but the deck lists a alone.
  EXPECT_EQ(Formed().ToParticipants().Size(), 2U);
  EXPECT_EQ(Formed().ToDeck(DeckType::Chapter)->Deck.size(), 1U) << "the server knows of him";
  Formed().Clear();
  EXPECT_EQ(Places(), "- - guest - -");

  // Clear would leave the guest in place, so a new Party is needed for an empty one. With nobody
  // of kind 7 in it, the next guest takes the first slot.
  Formed() = Party();
  Formed().Invite(Guest(7));
  EXPECT_EQ(Places(), "guest - - - -");
}

// A level sync lends a level; what counts is the own one.
TEST_F(PartyTest, IsStoppedWhenTheServerKnowsAnotherLevel) {
  Owned("a")->GameCharacterInfo->SyncLevel = 40;
  Owned("a")->IsLevelSyncCharacter = true;
  EXPECT_TRUE(Formed().HasConfirmedLevels());
  Owned("a")->GameCharacterInfo->Level = 2;
  EXPECT_FALSE(Formed().HasConfirmedLevels());
}

TEST_F(PartyTest, IsChosenFromARoster) {
  PartyRoster roster;
  const auto seen = [&roster] {
    std::string entries;
    for (const auto& entry : roster.Shown()) {
      static constexpr std::string_view kMarks = "+-*";  // may join, may not, is there
      // The state is the index into kMarks, so only the first three states may occur here.
      entries += entry->TempCharacterInfo->UID() + kMarks[static_cast<std::size_t>(entry->State)];
    }
    return entries;
  };
  roster.Fill(parties);
  EXPECT_EQ(seen(), "d-c*b-a*");
  Formed().Remove(2);
  // Mark renews the states of the entries already listed. The guest below is a new entry, so there
  // the roster is filled again.
  roster.Mark(parties);
  EXPECT_EQ(seen(), "d+c+b-a*");
  roster.SetFilter(2);
  EXPECT_EQ(seen(), "b-a*");
  roster.SetFilter(PartyRoster::kAllRealms);
  Formed().Invite(Guest(1203));
  roster.Fill(parties);
  // The guest has taken a's place, so a and b, both of his kind, may not join.
  EXPECT_EQ(seen(), "guest*d+c+b-a-");

  EXPECT_EQ(roster.NextOrder(), CharacterSortType::kGrade);
  roster.SetOrder(CharacterSortType::kLevel);
  EXPECT_EQ(roster.NextOrder(), CharacterSortType::kAttack);
}

}  // namespace
