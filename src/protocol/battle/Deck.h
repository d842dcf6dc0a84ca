/*
 * Describes parties: who stands where, what kind of battle a party is meant for, and the messages
 * that save parties and unlock them. DeckType is the key that tells one party of a player from
 * another, and DeckInfo joins it to the occupied slots. The other battle headers build on this
 * one, sending either a whole DeckInfo or just its list of slots.
 */
#pragma once

#include "protocol/Enum.h"
#include "protocol/Types.h"

namespace protocol {

// The numbers of the stage kinds equal the stage types of the design data. Party i of a multi-party stage is
// ChapterMultiParty01 + i, and so for the global arena.
#define DECK_TYPE_MEMBERS(MEMBER)        \
  MEMBER(Chapter, 1)                     \
  MEMBER(Bounty, 2)                      \
  MEMBER(SubCampaignChapter, 4)          \
  MEMBER(InstanceDungeon, 5)             \
  MEMBER(GuildHunt, 8)                   \
  MEMBER(InfiniteNormal, 30)             \
  MEMBER(InfiniteHalvenor, 31)           \
  MEMBER(InfiniteVoziv, 32)              \
  MEMBER(InfiniteDaruzed, 33)            \
  MEMBER(InfiniteOutlaw, 34)             \
  MEMBER(ArenaAttack, 60)                \
  MEMBER(ArenaDefence, 61)               \
  MEMBER(ArenaAttackGlobal, 62)          \
  MEMBER(ArenaDefenceGlobal, 63)         \
  MEMBER(ChapterMultiParty01, 70)        \
  MEMBER(ChapterMultiParty02, 71)        \
  MEMBER(ChapterMultiParty03, 72)        \
  MEMBER(ChapterMultiParty04, 73)        \
  MEMBER(ChapterMultiParty05, 74)        \
  MEMBER(ArenaAttackGlobalMulty01, 100)  \
  MEMBER(ArenaAttackGlobalMulty02, 101)  \
  MEMBER(ArenaAttackGlobalMulty03, 102)  \
  MEMBER(ArenaDefenceGlobalMulty01, 110) \
  MEMBER(ArenaDefenceGlobalMulty02, 111) \
  MEMBER(ArenaDefenceGlobalMulty03, 112) \
  MEMBER(Preset01, 1001)                 \
  MEMBER(Preset02, 1002)                 \
  MEMBER(Preset03, 1003)                 \
  MEMBER(Preset04, 1004)                 \
  MEMBER(Preset05, 1005)                 \
  MEMBER(Preset06, 1006)                 \
  MEMBER(Preset07, 1007)                 \
  MEMBER(Preset08, 1008)                 \
  MEMBER(Preset09, 1009)                 \
  MEMBER(Preset10, 1010)
// No member is 0, so an unset DeckType is no valid kind. As a field it is still left out without
// an error, because Writer checks membership only for values that it writes; the reader then keeps
// 0.
PROTOCOL_ENUM(DeckType, DECK_TYPE_MEMBERS)

struct DeckGameCharacterInfo {
  // The place in a Deck list says nothing about the slot: with slots 0 and 3 occupied the list has
  // two entries, whose Position is 0 and 3. The 0 is not written, and is what the reader assumes.
  std::int32_t Position{};  // 0 to 4; 0 and 1 are the front row
  Text UID{};
};

// An empty party is an empty Deck list, not a list with gaps: Writer throws on a missing entry.
struct DeckInfo {
  DeckType Type{};
  List<Ref<DeckGameCharacterInfo>> Deck{};  // occupied slots only
  Text Name{};
  float CombatPower{};
};

// Can save several parties in one message, each told apart by its Type; the result brings a list
// of the same shape.
struct DeckSaveRequest {
  static constexpr MessageType kMessageType{901};
  using Result = struct DeckSaveResult;
  List<Ref<DeckInfo>> Decks{};
};

struct DeckSaveResult {
  static constexpr MessageType kMessageType{902};
  List<Ref<DeckInfo>> Decks{};
};

// Names the party by its type alone, and the result has no fields, so no DeckInfo comes back.
struct DeckUnlockRequest {
  static constexpr MessageType kMessageType{903};
  using Result = struct DeckUnlockResult;
  DeckType Type{};
};

struct DeckUnlockResult {
  static constexpr MessageType kMessageType{904};
};

}  // namespace protocol
