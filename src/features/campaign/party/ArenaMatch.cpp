#include "features/campaign/party/ArenaMatch.h"

#include <algorithm>

#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "ui/kit/Kit.h"

namespace game {

void StartArenaMatch(const Parties& parties) {
  List<Ref<protocol::DeckInfo>> decks;
  for (int party = 0; party < parties.Count(); ++party) {
    decks.push_back(parties.At(party).ToDeck(DeckTypeAfter(parties.FirstDeck(), party)));
  }
  const bool hasEmptyParty = std::ranges::any_of(decks, [](const auto& deck) { return deck->Deck.empty(); });
  if (parties.AreSeveral() || !hasEmptyParty) {
    for (const auto& deck : decks) Player().SetDeckInfo(deck, /*calculateCombatPower=*/false);
  }
  if (hasEmptyParty) return Refuse("mn_chr_forming_22");
  Api().SendArenaBattleStartReqeust(decks, [] { Ui().OnLoadingActive(false); });
}

}  // namespace game
