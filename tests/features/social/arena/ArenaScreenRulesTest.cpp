/*
 * Tests the rules that the arena screens draw from: the text of a score change, the right to
 * revenge, the start of the next global season and the state of the defence decks. They are free
 * functions that get their whole input as arguments, and the deck tests borrow PlayerTest to build
 * decks.
 */
#include "features/social/arena/ArenaScreenRules.h"

#include "player/PlayerTest.h"

using namespace game;
using namespace protocol;

namespace {

TEST(ArenaRecord, ShowsEachSideItsOwnChangeOfScoreAndOffersRevengeForADefeatInDefence) {
  const struct {
    ArenaLogInfo Record;
    const char* ForAttacker;
    const char* ForDefender;
    bool DefenderCanAvenge;
  } kCases[] = {
      {{.ScoreChanged = 20, .IsPlayerWin = true}, "+20", "<color=#FF502E>-20", true},
      {{.ScoreChanged = 20, .IsPlayerWin = true, .IsRevenged = true}, "+20", "<color=#FF502E>-20", false},
      {{.ScoreChanged = -10}, "<color=#FF502E>-10", "+10", false},
      {{.IsPlayerWin = true, .WinScoreChanged = 10, .DefeatScoreChanged = 8}, "+10", "<color=#FF502E>-8", true},
      {{.ScoreChanged = 1, .WinScoreChanged = -6, .DefeatScoreChanged = -8}, "<color=#FF502E>-8", "+6", false},
  };
  // Each record is copied out of the constant table so that its attacker can be filled in.
  // ScoreChanged is the attacker's change and the defender sees it negated. Separate win and
  // defeat values take its place: in the last row the losing attacker gets -8, and the defender
  // gets 6 from -6, whatever ScoreChanged says.
  for (auto [record, forAttacker, forDefender, defenderCanAvenge] : kCases) {
    record.PlayerUID = "attacker";
    EXPECT_EQ(ScoreChangeText(record, "attacker"), forAttacker);
    EXPECT_EQ(ScoreChangeText(record, "defender"), forDefender);
    EXPECT_EQ(CanAvenge(record, "defender"), defenderCanAvenge) << forDefender;
    EXPECT_FALSE(CanAvenge(record, "attacker"));
  }
}

TEST(ArenaSeason, TheNextGlobalOneBeginsWithTheNextMonth) {
  EXPECT_EQ(NextGlobalSeasonStart(DateTime::From(2024, 1, 31, 23, 59)), DateTime::From(2024, 2, 1));
  // The first day of a month already leads to the month after it.
  EXPECT_EQ(NextGlobalSeasonStart(DateTime::From(2024, 12, 1)), DateTime::From(2025, 1, 1));
}

using ArenaDefenceDecks = PlayerTest;

TEST_F(ArenaDefenceDecks, CountOnlyForTheirOwnArena) {
  const auto deck = [](DeckType type, std::initializer_list<const char*> uids, float power) {
    const auto made = Deck(type, uids);
    made->CombatPower = power;
    return made;
  };
  const List<Ref<DeckInfo>> decks{deck(DeckType::ArenaAttack, {"a"}, 1),
                                  deck(DeckType::ArenaDefence, {"a", "b", "c", "d", "e"}, 20),
                                  deck(DeckType::ArenaDefenceGlobalMulty01, {"a", "b", "c", "d", "e"}, 300),
                                  deck(DeckType::ArenaDefenceGlobalMulty03, {"f", "g", "h", "i"}, 4000)};
  EXPECT_EQ(DefencePower(decks, ArenaType::kNormal), 20);
  // The global power is the sum over its decks, 300 + 4000. Its last deck has four of five places
  // taken, which is the free slot found below.
  EXPECT_EQ(DefencePower(decks, ArenaType::kGlobal), 4300);
  EXPECT_FALSE(HasFreeDefenceSlot(decks, ArenaType::kNormal));
  EXPECT_TRUE(HasFreeDefenceSlot(decks, ArenaType::kGlobal));
  // Having no decks at all doesn't count as having a free slot.
  EXPECT_FALSE(HasFreeDefenceSlot({}, ArenaType::kGlobal));
}

}  // namespace
