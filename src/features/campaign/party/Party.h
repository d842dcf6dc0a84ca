#pragma once

#include "battle/BattleManager.h"
#include "battle/BattleParticipant.h"
#include "core/Ref.h"
#include "features/campaign/party/LineUp.h"
#include "model/TempCharacterInfo.h"
#include "player/StageManager.h"
#include "protocol/battle/Deck.h"
#include "ui/widgets/SetBonus.h"

namespace game {

// A party that the player has saved, not one of a content.
constexpr bool IsPreset(protocol::DeckType type) { return type >= protocol::DeckType::Preset01; }

// The party being formed: who stands in which of its five places. 0 and 1 are the front line. Its members know their
// place too, for the screens that list them.
class Party {
 public:
  static constexpr int kSize = StageManager::kPartySize;
  using Member = Ref<TempCharacterInfo>;

  // Several parties count from 0.
  explicit Party(int index = 0) : m_index(index) {}

  // --- Who is there
  const LineUp& Members() const { return m_members; }
  const Member& At(int slot) const { return m_members.at(static_cast<std::size_t>(slot)); }
  int SlotOf(std::string_view uid) const;  // -1: he is not in it
  int FirstFree() const;                   // -1: it is full
  bool IsFull() const { return FirstFree() < 0; }
  bool HasKind(int dataID) const;
  // A guest of the stage can neither leave nor move, and nobody takes his place.
  bool IsMovable(int slot) const { return At(slot) && !At(slot)->IsFixedCharacter; }

  // --- Changes
  void Place(int slot, const Member& member);
  void Remove(int slot);
  void Clear();  // guests stay
  // To a free place, or in exchange with whoever stands there. False when that cannot be.
  bool Move(int from, int to);
  // He takes the place of his own kind, else a free one, else the first.
  void Invite(const Member& guest);

  // --- What it is worth
  float CombatPower() const;
  game::RealmsAndJobs RealmsAndJobs() const;
  Ref<protocol::DeckInfo> ToDeck(protocol::DeckType type) const;  // without guests
  battle::BattleParticipants ToParticipants() const;
  // Whether the server knows everybody's level; when not, the client has missed something.
  bool HasConfirmedLevels() const;

 private:
  Member& Slot(int slot) { return m_members.at(static_cast<std::size_t>(slot)); }
  int EquipIndexOf(int slot) const { return m_index * kSize + slot; }

  int m_index = 0;
  LineUp m_members;
};

// What the collection and the facilities add to each of the player's parties.
battle::SideBonuses BonusesOfPlayer();

}  // namespace game
