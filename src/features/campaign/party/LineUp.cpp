/*
 * Converts between the ways in which a party is written down and a plain array of characters by
 * slot. Stored decks, a stage's monster list and the arena defence all become a LineUp, and DeckOf
 * turns one back into a deck. Positions that run on across several parties are split or joined
 * here with the party size.
 */
#include "features/campaign/party/LineUp.h"

#include "features/campaign/party/ArenaDefence.h"
#include "gamedata/Data.h"
#include "gamedata/tables/StageInfoData.h"
#include "gamedata/tables/StageMonsterData.h"
#include "model/DeckTypes.h"
#include "model/MonsterCharacter.h"
#include "player/ClientDataManager.h"

namespace game {
namespace {

using protocol::DeckInfo;

constexpr int kSize = StageManager::kPartySize;

}  // namespace

LineUp StoredLineUp(protocol::DeckType deckType) {
  LineUp lineUp;
  const auto deck = Player().GetDeckInfo(deckType);
  if (!deck) return lineUp;
  for (const auto& member : deck->Deck) {
    // The remainder of a negative position can be negative, and the cast would make it a huge
    // index.
    if (member->Position < 0) continue;
    // Position 7 goes into slot 2, whichever party the deck belongs to.
    lineUp[static_cast<std::size_t>(member->Position % kSize)] = Player().GetCharacterInfo(member->UID);
  }
  return lineUp;
}

Ref<DeckInfo> DeckOf(const LineUp& lineUp, protocol::DeckType firstDeck, int party) {
  const auto deck = MakeRef(DeckInfo{.Type = DeckTypeAfter(firstDeck, party)});
  int position = party * kSize;
  for (const auto& member : lineUp) {
    if (member) deck->Deck.push_back(MakeRef(protocol::DeckGameCharacterInfo{position, member->UID()}));
    // Free slots are counted too, so that positions stay true: party 1 with slots 0 and 2 taken
    // gets positions 5 and 7.
    ++position;
  }
  return deck;
}

Row<StageMonsterData> MonsterAt(const StageInfoData& stage, int place) {
  // A negative place becomes a very large index here, so the one comparison below rejects it as
  // well.
  const auto index = static_cast<std::size_t>(place);
  if (index >= stage.MonsterIDs.size()) return nullptr;
  return Data().StageMonsterDataStorage()->GetStageMonsterData(stage.MonsterIDs[index]);
}

Ref<TempCharacterInfo> EnemyOf(const StageMonsterData& monster) {
  const auto enemy = CharacterOf(monster);
  enemy->SetInstanceCombatPower(static_cast<float>(monster.CombatPower));
  return enemy;
}

LineUp MonsterLineUp(const StageInfoData& stage, int party) {
  LineUp lineUp;
  for (int slot = 0; slot < kSize; ++slot) {
    // Slot 3 of party 1 is place 8 in the stage's list. Where the list ends early, the remaining
    // slots stay empty.
    const auto monster = MonsterAt(stage, party * kSize + slot);
    if (monster) lineUp[static_cast<std::size_t>(slot)] = EnemyOf(*monster);
  }
  return lineUp;
}

LineUp DefenderLineUp(int party) {
  LineUp lineUp;
  // Uses the same function as the match itself, so the defenders shown have the levels and power
  // with which they fight. The bonuses and equipment are dropped.
  const battle::BattleSide defence = ArenaDefence(party);
  for (const auto& [slot, defender] : defence.Participants) {
    lineUp[static_cast<std::size_t>(slot)] = defender->CharacterInfo;
  }
  return lineUp;
}

}  // namespace game
