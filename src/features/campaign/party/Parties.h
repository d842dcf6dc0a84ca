#pragma once

#include <vector>

#include "features/campaign/party/Party.h"
#include "model/DeckTypes.h"
#include "player/UICharacterItemData.h"

namespace game {

// All parties that are formed for the current stage: one as a rule, several on a large campaign stage and in the global
// arena. A character stands in one of them at most, and so does each kind of character. Stage() knows which party is
// the current one and which have won.
class Parties {
 public:
  using State = UICharacterItemData::CheckState;
  using Decks = List<Ref<protocol::DeckInfo>>;

  // Loads the party of this deck. On a stage of several parties it loads all of them from their own decks; the deck
  // then only tells the arena's attack from its defence.
  void Load(protocol::DeckType deckType);
  // Replaces the current party. The preset's members leave the other parties.
  void LoadPreset(protocol::DeckType preset);
  // Keeps the parties in the player's decks until the next login. No request is sent.
  void Store() const;
  // The decks of these parties as the device has them now.
  Decks StoredDecks() const;
  // The parties as the server saves them: with slots as positions, and with their power.
  Decks DecksToSave() const;

  int Count() const { return static_cast<int>(m_parties.size()); }
  bool AreSeveral() const { return Count() > 1; }
  const Party& At(int party) const { return m_parties.at(static_cast<std::size_t>(party)); }
  int CurrentIndex() const { return AreSeveral() ? Stage().CurrentPartyStageIndex : 0; }
  const Party& Current() const { return At(CurrentIndex()); }
  Party& Current() { return m_parties.at(static_cast<std::size_t>(CurrentIndex())); }
  protocol::DeckType FirstDeck() const { return m_firstDeck; }
  protocol::DeckType CurrentDeck() const { return DeckTypeAfter(m_firstDeck, CurrentIndex()); }

  // The party in which the character stands; -1 for none.
  int PartyOf(const TempCharacterInfo& character) const;
  // Check: in the current party. OtherCheck: in another one. CantUse: in one that has won. Disable: another character
  // of the same kind is placed. Enable: free to join.
  State StateOf(const TempCharacterInfo& character) const;
  // Puts the character into the first free slot of the current party, and out of any other party.
  void Join(const Party::Member& character);

 private:
  void LoadSeveral(int count);
  void LoadForDungeon(protocol::DeckType deckType);
  // Fills each party with the player's characters whose IsEquip and EquipIndex say that they stand in it.
  void GatherMarked();
  bool HasKind(int dataID) const;

  std::vector<Party> m_parties{Party()};
  protocol::DeckType m_firstDeck = protocol::DeckType::Chapter;
};

}  // namespace game
