/*
 * Reads the enemies of each chapter's idle battle and draws one of them by weight.
 */
#include "gamedata/tables/AutoBattleData.h"

#include "core/RandomUtility.h"
#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void AutoBattleData::Read(Columns& in) {
  in("ChapterNumber", ChapterNumber);
  in("MonsterID", MonsterID);
  in("AppearanceRate", AppearanceRate);
}

Row<AutoBattleData> AutoBattleDataStorage::GetRandomAutoBattleData(std::int32_t chapterNum) const {
  // Rows are grouped by ChapterNumber, so weights compete within one chapter: 30 against 10 wins
  // three draws in four.
  const List<Row<AutoBattleData>>& rows = GroupIn(m_groups, chapterNum);
  return RandomUtility::PickWeighted(rows, [](Row<AutoBattleData> row) { return row->AppearanceRate; });
}

ADD_LOAD_STEPS(AutoBattleDataStorage);

}  // namespace game
