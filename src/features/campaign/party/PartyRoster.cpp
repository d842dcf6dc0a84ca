/*
 * Builds the list of characters for forming a party and keeps it sorted and marked. Fill() or
 * FillForDungeon() replaces the entries, then sorts and marks them; SetOrder() sorts again but
 * leaves the marks alone. The realm filter removes nothing from the entries, it just narrows what
 * Shown() returns. The returned lists hold the same entry objects, so a later Mark() also reaches
 * entries that were handed out before.
 */
#include "features/campaign/party/PartyRoster.h"

#include <algorithm>

#include "features/campaign/party/DungeonParty.h"
#include "player/ClientDataManager.h"
#include "player/InstanceDungeonManager.h"

namespace game {

void PartyRoster::Fill(const Parties& parties, RealmType onlyRealm) {
  m_entries.clear();
  const auto add = [this](const Ref<TempCharacterInfo>& character) {
    m_entries.push_back(MakeRef<UICharacterItemData>(character));
  };
  // Guests are taken from the current party alone; one that belongs to another party is not
  // listed.
  for (const auto& member : parties.Current().Members()) {
    if (member && member->IsFixedCharacter) add(member);
  }
  for (const auto& character : Player().TempCharacterInfos) {
    if (onlyRealm == RealmType{} || character->RealmType() == onlyRealm) add(character);
  }
  Sort();
  Mark(parties);
}

void PartyRoster::FillForDungeon(const Parties& parties) {
  const auto members = InstanceDungeonManager::GetInstanceCharacterItemDatas();
  m_entries.assign(members.begin(), members.end());
  Sort();
  Mark(parties);
}

void PartyRoster::SetOrder(CharacterSortType order) {
  m_order = order;
  Sort();
}

CharacterSortType PartyRoster::NextOrder() const {
  return m_order < CharacterSortType::kLevel ? static_cast<CharacterSortType>(static_cast<int>(m_order) + 1)
                                             : CharacterSortType::kAttack;
}

void PartyRoster::Sort() {
  const CharacterInfoComparer isBefore(m_order, IsDungeonStage());
  // Guests lead in whatever order is chosen. The comparer decides within the two groups, and a
  // result of 0 gives false both ways round, as std::ranges::sort requires.
  std::ranges::sort(m_entries, [&isBefore](const auto& a, const auto& b) {
    const TempCharacterInfo& one = *a->TempCharacterInfo;
    const TempCharacterInfo& other = *b->TempCharacterInfo;
    if (one.IsFixedCharacter != other.IsFixedCharacter) return one.IsFixedCharacter;
    return isBefore.Compare(one, other) < 0;
  });
}

void PartyRoster::Mark(const Parties& parties) {
  for (const auto& entry : m_entries) entry->SetState(parties.StateOf(*entry->TempCharacterInfo));
}

PartyRoster::Entries PartyRoster::Shown() const {
  Entries shown;
  for (const auto& entry : m_entries) {
    const bool isOfRealm = static_cast<int>(entry->TempCharacterInfo->RealmType()) == m_realm;
    if (m_realm == kAllRealms || isOfRealm) shown.push_back(entry);
  }
  return shown;
}

List<Ref<UIInstanceCharacterItemData>> PartyRoster::ShownInDungeon() const {
  List<Ref<UIInstanceCharacterItemData>> shown;
  for (const auto& entry : Shown()) {
    const auto member = std::dynamic_pointer_cast<UIInstanceCharacterItemData>(entry.Shared());
    if (member) shown.emplace_back(member);
  }
  return shown;
}

}  // namespace game
