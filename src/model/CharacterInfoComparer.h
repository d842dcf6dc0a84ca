#pragma once

#include "core/Ref.h"
#include "model/TempCharacterInfo.h"

namespace game {

enum class CharacterSortType { kAttack = 0, kGrade = 1, kLevel = 2, kRealm = 3, kStrengthen = 4 };

// The order of character lists: the strongest, highest graded or highest levelled first. Serves std::sort.
class CharacterInfoComparer {
 public:
  explicit CharacterInfoComparer(CharacterSortType sortType, bool isInstanceDungeon = false)
      : m_sortType(sortType), m_isInstanceDungeon(isInstanceDungeon) {}

  // Below 0 when a comes first, above 0 when b does.
  int Compare(const TempCharacterInfo& a, const TempCharacterInfo& b) const;
  bool operator()(const Ref<TempCharacterInfo>& a, const Ref<TempCharacterInfo>& b) const {
    return Compare(*a, *b) < 0;
  }

 private:
  int CompareBySortType(const TempCharacterInfo& a, const TempCharacterInfo& b) const;

  CharacterSortType m_sortType;
  bool m_isInstanceDungeon;
};

}  // namespace game
