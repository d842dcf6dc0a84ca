/*
 * Orders characters by the chosen sort type and settles ties by DataID, then by UID. Two entries
 * thus compare equal only if both ids agree, which keeps the order of a list the same from one
 * sort to the next.
 */
#include "model/CharacterInfoComparer.h"

#include <utility>

#include "model/Order.h"

namespace game {

int CharacterInfoComparer::Compare(const TempCharacterInfo& a, const TempCharacterInfo& b) const {
  const int order = CompareBySortType(a, b);
  if (order != 0) return order;
  return a.DataID() != b.DataID() ? HigherFirst(a.DataID(), b.DataID()) : a.UID().compare(b.UID());
}

int CharacterInfoComparer::CompareBySortType(const TempCharacterInfo& a, const TempCharacterInfo& b) const {
  switch (m_sortType) {
    case CharacterSortType::kAttack:
      return m_isInstanceDungeon ? HigherFirst(a.InstanceDungeonCombatPower(), b.InstanceDungeonCombatPower())
                                 : HigherFirst(a.CombatPower(), b.CombatPower());
    case CharacterSortType::kGrade:
      // Pairs compare their first part first, so the level matters only between equal grades.
      return HigherFirst(std::pair(a.Grade(), a.Level()), std::pair(b.Grade(), b.Level()));
    case CharacterSortType::kLevel:
      return HigherFirst(std::pair(a.Level(), a.Grade()), std::pair(b.Level(), b.Grade()));
    case CharacterSortType::kRealm:
    // These types set no order here, so Compare falls through to the ids.
    case CharacterSortType::kStrengthen: break;
  }
  return 0;
}

}  // namespace game
