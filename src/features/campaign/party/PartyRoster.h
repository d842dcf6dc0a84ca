#pragma once

#include "core/List.h"
#include "core/Ref.h"
#include "features/campaign/party/Parties.h"
#include "model/CharacterInfoComparer.h"
#include "player/UICharacterItemData.h"

namespace game {

// The characters from whom a party can be formed, in the order and of the realm that the player has chosen.
class PartyRoster {
 public:
  using Entries = List<Ref<UICharacterItemData>>;
  static constexpr int kAllRealms = 5;

  // The player's own characters and the guests of the party. A tower of one realm lets only its people in.
  void Fill(const Parties& parties, RealmType onlyRealm = {});
  // The members of the dungeon run, each with the state that it carries.
  void FillForDungeon(const Parties& parties);
  void SetOrder(CharacterSortType order);
  void SetFilter(int realm) { m_realm = realm; }
  int Realm() const { return m_realm; }
  CharacterSortType Order() const { return m_order; }
  // The order that follows the current one: power, grade, level, and power again.
  CharacterSortType NextOrder() const;

  // Gives each entry the state that Parties::StateOf() tells.
  void Mark(const Parties& parties);
  Entries Shown() const;
  // The same entries after FillForDungeon(), and none after Fill().
  List<Ref<UIInstanceCharacterItemData>> ShownInDungeon() const;

 private:
  void Sort();

  Entries m_entries;
  CharacterSortType m_order = CharacterSortType::kAttack;
  int m_realm = kAllRealms;
};

}  // namespace game
