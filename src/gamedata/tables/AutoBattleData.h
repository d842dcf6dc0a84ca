#pragma once

#include <cstdint>

#include "gamedata/Table.h"

namespace game {

// Who walks into the idle battle of a chapter.
struct AutoBattleData {
  std::int32_t ChapterNumber = 0;
  std::int32_t MonsterID = 0;       // stage monster
  std::int32_t AppearanceRate = 0;  // weight within the chapter

  void Read(Columns& in);
};

class AutoBattleDataStorage : public GroupedTable<AutoBattleData, &AutoBattleData::ChapterNumber> {
 public:
  static constexpr TableSource kSource{"AutoBattleDataModified", "autobattledata"};
  // Drawn by weight, from the chance of the screens; empty for a chapter without enemies.
  Row<AutoBattleData> GetRandomAutoBattleData(std::int32_t chapterNum) const;
  const RowGroups<std::int32_t, AutoBattleData>& AutoBattleDataDict() const { return m_groups; }
};

}  // namespace game
