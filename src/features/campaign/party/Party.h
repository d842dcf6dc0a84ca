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

// Whether the deck is a party that the player has saved, and not one of a content.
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
  int SlotOf(std::string_view uid) const;  // -1 when the character is not in the party
  int FirstFree() const;                   // -1 when the party is full
  bool IsFull() const { return FirstFree() < 0; }
  bool HasKind(int dataID) const;
  // A guest of the stage can neither leave nor move, and nobody takes his place.
  bool IsMovable(int slot) const { return At(slot) && !At(slot)->IsFixedCharacter; }

  // --- Changes
  void Place(int slot, const Member& member);
  void Remove(int slot);
  void Clear();  // the stage's guests stay
  // Moves a member to a free place, or exchanges two members. False when one of them cannot move.
  bool Move(int from, int to);
  // Puts a guest of the stage into the party: in the place of the same character, else in a free place, else in the
  // first.
  void Invite(const Member& guest);

  // --- What it is worth
  float CombatPower() const;
  game::RealmsAndJobs RealmsAndJobs() const;
  Ref<protocol::DeckInfo> ToDeck(protocol::DeckType type) const;  // without guests
  battle::BattleParticipants ToParticipants() const;
  // Whether the server has confirmed the level of every member. If not, this client has missed something.
  bool HasConfirmedLevels() const;

 private:
  Member& Slot(int slot) { return m_members.at(static_cast<std::size_t>(slot)); }
  int EquipIndexOf(int slot) const { return m_index * kSize + slot; }

  int m_index = 0;
  LineUp m_members;
};

// The bonuses that the collection and the facilities give to each of the player's parties.
battle::SideBonuses BonusesOfPlayer();

}  // namespace game
