/*
 * Checks a whole deck before it replaces the player's stored deck of the same type, so a refused
 * deck leaves the stored one as it was.
 */
#include "standin/server/Decks.h"

#include <set>

namespace game::server {

using protocol::DeckInfo;

namespace {

void RequireDeck(const Turn& turn, const DeckInfo& deck, const List<Text>& recruits) {
  std::set<std::int32_t> places;
  std::set<std::string_view> characters;
  for (const auto& member : deck.Deck) {
    // Called only for its refusal; the character it finds is not used.
    if (!recruits.Contains(member->UID)) turn.Character(member->UID);
    const bool isPlace = member->Position >= 0 && member->Position < std::int32_t{kPartySize};
    // With a kPartySize of 5 the positions run from 0 to 4. `insert` reports false for a position
    // or character that was there already. Empty positions are allowed.
    Require(isPlace && places.insert(member->Position).second && characters.insert(member->UID).second,
            Reason::kDeckInvalid);
  }
}

}  // namespace

void StoreDeck(Turn& turn, const DeckInfo& deck, const List<Text>& recruits) {
  RequireDeck(turn, deck, recruits);
  const auto known = FindBy(turn.Player.DeckList, &DeckInfo::Type, deck.Type);
  Require(!!known, Reason::kDeckInvalid);
  *known = deck;
}

}  // namespace game::server
