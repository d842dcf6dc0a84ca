/*
 * Keeps the slots of one party and the marks of its members in agreement. Place and Remove change
 * both together, and Move exchanges slots and then renews the indexes. The remaining methods read
 * the slots: some search them, and others turn them into decks, battle participants or totals.
 * Fixed guests are members like the others in a battle, but Clear and Move leave them alone and
 * ToDeck skips them.
 */
#include "features/campaign/party/Party.h"

#include <algorithm>
#include <utility>

#include "features/campaign/party/DungeonParty.h"
#include "player/ClientDataManager.h"

namespace game {

int Party::SlotOf(std::string_view uid) const {
  const auto found =
      std::ranges::find_if(m_members, [uid](const Member& member) { return member && member->UID() == uid; });
  return found == m_members.end() ? -1 : static_cast<int>(found - m_members.begin());
}

int Party::FirstFree() const {
  // An empty reference marks a free slot, and the lowest one is found first: with 0, 1 and 3
  // taken, the result is 2.
  const auto found = std::ranges::find(m_members, Member());
  return found == m_members.end() ? -1 : static_cast<int>(found - m_members.begin());
}

bool Party::HasKind(int dataID) const {
  return std::ranges::any_of(m_members,
                             [dataID](const Member& member) { return member && member->DataID() == dataID; });
}

void Party::Place(int slot, const Member& member) {
  // The former occupant loses his marks as well. Since this empties the slot before member is
  // read, member must not refer to that slot itself.
  Remove(slot);
  member->IsEquip = true;
  // Counts across parties: slot 3 of party 1 gives 8.
  member->EquipIndex = EquipIndexOf(slot);
  Slot(slot) = member;
}

void Party::Remove(int slot) {
  const Member member = std::exchange(Slot(slot), {});
  if (!member) return;
  member->IsEquip = false;
  // 0 is also the index of the very first slot, so only IsEquip tells whether a character is
  // placed.
  member->EquipIndex = 0;
}

void Party::Clear() {
  for (int slot = 0; slot < kSize; ++slot) {
    if (IsMovable(slot)) Remove(slot);
  }
}

bool Party::Move(int from, int to) {
  // The target may be free, but the source must hold a movable member. Nothing has changed when
  // this returns false.
  if (from == to || !IsMovable(from) || (At(to) && !IsMovable(to))) return false;
  std::swap(Slot(from), Slot(to));
  for (const int slot : {from, to}) {
    // After a move to a free slot one of the two is empty. IsEquip stays as it was, since nobody
    // left the party.
    if (At(slot)) Slot(slot)->EquipIndex = EquipIndexOf(slot);
  }
  return true;
}

void Party::Invite(const Member& guest) {
  // In a full party FirstFree gives -1, which becomes slot 0. The loop then prefers the slot of
  // the same character, if there is one.
  int place = std::max(FirstFree(), 0);
  for (int slot = 0; slot < kSize; ++slot) {
    if (At(slot) && At(slot)->DataID() == guest->DataID()) place = slot;
  }
  Place(place, guest);
}

float Party::CombatPower() const {
  float power = 0;
  for (const Member& member : m_members) power += member ? member->CombatPower() : 0;
  return power;
}

RealmsAndJobs Party::RealmsAndJobs() const {
  // The method hides the type of the same name, hence the namespace.
  game::RealmsAndJobs all;
  for (const Member& member : m_members) {
    if (member) all.emplace_back(member->RealmType(), member->JobType());
  }
  return all;
}

Ref<protocol::DeckInfo> Party::ToDeck(protocol::DeckType type) const {
  const auto deck = MakeRef(protocol::DeckInfo{.Type = type});
  for (int slot = 0; slot < kSize; ++slot) {
    // IsMovable is false for a free slot, so At(slot) is never empty here. The position is the
    // bare slot, without the party's index.
    if (IsMovable(slot)) deck->Deck.push_back(MakeRef(protocol::DeckGameCharacterInfo{slot, At(slot)->UID()}));
  }
  return deck;
}

battle::BattleParticipants Party::ToParticipants() const {
  battle::BattleParticipants participants;
  for (int slot = 0; slot < kSize; ++slot) {
    if (!At(slot)) continue;
    const auto participant = MakeRef<battle::BattleParticipant>();
    participant->CharacterInfo = At(slot);
    participant->EquipItemInfos = Player().GetEquipItemInfos(At(slot)->UID());
    // Comes after the player's equipment is set, because it replaces that of a recruit.
    if (IsDungeonStage()) ApplyDungeonState(*participant);
    participants.Add(slot, participant);
  }
  return participants;
}

// Compares each character's own level, not that of the level sync.
bool Party::HasConfirmedLevels() const {
  return std::ranges::all_of(m_members, [](const Member& member) {
    const int* confirmed = member ? Player().LastCheckedCharacterLevelDict.Find(member->UID()) : nullptr;
    // Free slots and characters without an entry pass. A confirmed level of 60 against an own
    // level of 61 fails the whole party.
    return !confirmed || *confirmed == member->GameCharacterInfo->Level;
  });
}

battle::SideBonuses BonusesOfPlayer() {
  return {.Encyclopedia = Player().EncyclopediaBuffValueDict, .Facilities = Player().FacilityList};
}

}  // namespace game
