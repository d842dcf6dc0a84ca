/*
 * Forms the parties for the current stage and keeps two records in step: the slots of each Party,
 * and the IsEquip and EquipIndex marks on the characters. A single party is loaded by setting the
 * marks from a deck and gathering the marked characters, while several are placed directly from
 * their own decks. Store and DecksToSave turn the result back into decks, and StateOf and Join
 * serve the player's choice of characters.
 */
#include "features/campaign/party/Parties.h"

#include <algorithm>

#include "features/campaign/party/ArenaMatch.h"
#include "features/campaign/party/DungeonParty.h"
#include "gamedata/Towers.h"
#include "gamedata/tables/StageInfoData.h"
#include "player/ArenaManager.h"
#include "player/ClientDataManager.h"
#include "player/InstanceDungeonManager.h"
#include "player/LocalChanges.h"

namespace game {
namespace {

using protocol::DeckType;

DeckType FirstOfSeveral(DeckType deckType) {
  if (!IsArenaStage()) return DeckType::ChapterMultiParty01;
  // Relies on the order of the deck types: every type up to the third attack deck leads to the
  // first attack deck, and a later one to the first defence deck.
  return deckType <= DeckType::ArenaAttackGlobalMulty03 ? DeckType::ArenaAttackGlobalMulty01
                                                        : DeckType::ArenaDefenceGlobalMulty01;
}

}  // namespace

// --- From the decks and back

void Parties::Load(DeckType deckType) {
  if (Stage().isPartyStage) {
    m_firstDeck = FirstOfSeveral(deckType);
    return LoadSeveral(IsArenaStage() ? ArenaManager::kGlobalArenaPartyCount : Stage().StageInfoData->PartyCount);
  }
  m_firstDeck = deckType;
  // Back to one party before anything else, since CurrentIndex and GatherMarked go by the number
  // of parties.
  m_parties = {Party()};
  if (IsDungeonStage()) return LoadForDungeon(deckType);
  List<Party::Member> placed;
  UpdateEquipState(deckType, placed, IsPreset(deckType));
  GatherMarked();
}

// Each deck was last stored at its own time, so two of them may name the same kind. The earlier party keeps it.
void Parties::LoadSeveral(int count) {
  InitAllTempCharacterEquip();
  m_parties.clear();
  for (int index = 0; index < count; ++index) {
    Party& party = m_parties.emplace_back(index);
    int slot = 0;
    for (const auto& member : StoredLineUp(DeckTypeAfter(m_firstDeck, index))) {
      // HasKind also sees the party being filled, so a second character of a kind within one deck
      // is dropped as well. The slot still advances, and the others keep their places.
      if (member && !HasKind(member->DataID())) party.Place(slot, member);
      ++slot;
    }
  }
}

// Recruits take their places too; those who have fallen in the run do not.
void Parties::LoadForDungeon(DeckType deckType) {
  UpdateInstanceEquipState(deckType);
  // Assigns a new party instead of calling Clear, which would take the marks off members who are
  // to be gathered again below.
  Current() = Party();
  for (const auto& member : Dungeon().Members()) {
    if (member->IsEquip) Current().Place(member->EquipIndex % Party::kSize, member);
  }
}

void Parties::LoadPreset(DeckType preset) {
  if (IsDungeonStage()) return LoadForDungeon(preset);
  List<Party::Member> placed;
  for (const auto& character : Player().TempCharacterInfos) {
    // The characters placed so far must be collected before UpdateEquipState changes the marks.
    if (character->IsEquip) placed.push_back(character);
  }
  UpdateEquipState(preset, placed, /*isPreset=*/true);
  GatherMarked();
}

void Parties::GatherMarked() {
  // The marks are the source here, so the old parties are dropped without touching them. Each new
  // party needs its index, from which Place works out EquipIndex.
  for (int index = 0; index < Count(); ++index) m_parties[static_cast<std::size_t>(index)] = Party(index);
  for (const auto& character : Player().TempCharacterInfos) {
    // A saved party may name characters whom a realm's tower does not let in.
    if (!AdmitsRealm(static_cast<StageType>(m_firstDeck), character->RealmType())) character->IsEquip = false;
    if (!character->IsEquip) continue;
    // Among several parties, EquipIndex 12 means slot 2 of party 2. For a single party the
    // quotient is ignored: index 7 lands in slot 2, and Place writes it back as 2.
    const int party = AreSeveral() ? character->EquipIndex / Party::kSize : 0;
    m_parties.at(static_cast<std::size_t>(party)).Place(character->EquipIndex % Party::kSize, character);
  }
}

void Parties::Store() const {
  if (!AreSeveral()) return StoreParty(Current().ToDeck(m_firstDeck));
  for (int party = 0; party < Count(); ++party) {
    // Positions here run on across the parties, as DeckOf makes them, unlike those of DecksToSave,
    // which start at 0 in each party.
    StoreParty(DeckOf(At(party).Members(), m_firstDeck, party), /*calculateCombatPower=*/true);
  }
}

Parties::Decks Parties::StoredDecks() const {
  Decks decks;
  for (int party = 0; party < Count(); ++party) {
    // Missing decks are left out, so an index into the result need not be the number of the party.
    if (const auto deck = Player().GetDeckInfo(DeckTypeAfter(m_firstDeck, party))) decks.push_back(deck);
  }
  return decks;
}

Parties::Decks Parties::DecksToSave() const {
  Decks decks;
  for (int party = 0; party < Count(); ++party) {
    const auto deck = At(party).ToDeck(DeckTypeAfter(m_firstDeck, party));
    // ToDeck does not fill in the power, so it is added here.
    deck->CombatPower = At(party).CombatPower();
    decks.push_back(deck);
  }
  return decks;
}

// --- Who may join

int Parties::PartyOf(const TempCharacterInfo& character) const {
  for (int party = 0; party < Count(); ++party) {
    if (At(party).SlotOf(character.UID()) >= 0) return party;
  }
  return -1;
}

bool Parties::HasKind(int dataID) const {
  return std::ranges::any_of(m_parties, [dataID](const Party& party) { return party.HasKind(dataID); });
}

Parties::State Parties::StateOf(const TempCharacterInfo& character) const {
  const int party = PartyOf(character);
  // The character's own place is looked up first. HasKind is true for a placed character too and
  // would otherwise report him as disabled by himself.
  if (party < 0) return HasKind(character.DataID()) ? State::Disable : State::Enable;
  if (party == CurrentIndex()) return State::Check;
  return Stage().GetClearPartyBattle(party) ? State::CantUse : State::OtherCheck;
}

void Parties::Join(const Party::Member& character) {
  // Tested before anything is removed, so that a character keeps his old place when the current
  // party has no room. The kind is not tested here; StateOf tells whether it is already placed.
  if (Current().IsFull()) return;
  for (Party& party : m_parties) {
    // Removal has to come before Place, because it resets the marks that Place then sets.
    if (const int slot = party.SlotOf(character->UID()); slot >= 0) party.Remove(slot);
  }
  Current().Place(Current().FirstFree(), character);
}

}  // namespace game
