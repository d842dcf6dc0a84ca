/*
 * Builds parties from the characters of the turn's player and stores them as decks. FormParties
 * chooses from the roster, sorts by HP and deals; StoreParties calls it anew for each group of
 * decks, so a character may stand in many decks but only once among the parties of one call. The
 * roster has to be filled first.
 */
#include "standin/server/simulated/SimulatedParties.h"

#include <algorithm>

#include "gamedata/tables/CharacterData.h"
#include "model/ArenaRules.h"
#include "model/DeckTypes.h"

namespace game::server {

using namespace protocol;

// The characters are dealt out like cards, those with the most HP first, so that these stand in the front rows.
List<PartyMembers> FormParties(const Turn& turn, std::size_t count, RealmType realm) {
  List<Ref<GameCharacterInfo>> chosen;
  for (const auto& character : turn.Player.CharacterInfos) {
    const RealmType own = turn.Data.CharacterDataStorage()->GetCharacterData(character->DataID)->Realm;
    // Roster order decides who is chosen; HP decides only where they stand.
    if (chosen.size() < count * kPartySize && (realm == RealmType::None || realm == own)) chosen.push_back(character);
  }
  std::ranges::stable_sort(chosen, std::greater(), [&](const auto& character) {
    return turn.Data.GetCharacterBaseStat(StatType::HP, character->DataID, 1, character->Grade);
  });
  List<PartyMembers> parties(count);
  // With three parties, the character at place 7 gets position 2 in party 1. A count of 0 chooses
  // nobody, so nothing is divided by it.
  for (std::size_t i = 0; i < chosen.size(); ++i) {
    const auto position = static_cast<std::int32_t>(i / count);
    parties[i % count].push_back(MakeRef(DeckGameCharacterInfo{.Position = position, .UID = chosen[i]->UID}));
  }
  return parties;
}

void StoreParties(Turn& turn) {
  for (const DeckType type : {DeckType::Chapter, DeckType::InfiniteNormal, DeckType::GuildHunt, DeckType::ArenaAttack,
                              DeckType::ArenaDefence}) {
    // Index 0 exists even for an empty roster, as the list is made with one party.
    StoreDeck(turn, {.Type = type, .Deck = FormParties(turn, 1)[0]});
  }
  for (const RealmType realm : {RealmType::Halvenor, RealmType::Voziv, RealmType::Daruzed, RealmType::Outlaw}) {
    const DeckType tower = DeckTypeAfter(DeckType::InfiniteNormal, static_cast<int>(realm));
    StoreDeck(turn, {.Type = tower, .Deck = FormParties(turn, 1, realm)[0]});
  }
  const auto parties = FormParties(turn, ArenaRoundCount(ArenaType::kGlobal));
  int round = 0;
  for (const PartyMembers& party : parties) {
    StoreDeck(turn, {.Type = ArenaAttackDeck(ArenaType::kGlobal, round), .Deck = party});
    // The round advances only here, so both decks of a party share its number.
    StoreDeck(turn, {.Type = ArenaDefenceDeck(ArenaType::kGlobal, round++), .Deck = party});
  }
}

}  // namespace game::server
