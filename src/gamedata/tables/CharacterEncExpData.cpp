/*
 * Reads the milestones for collected copies and groups them by character grade. Enter fills the
 * groups row by row, then Finish sorts them.
 */
#include "gamedata/tables/CharacterEncExpData.h"

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void CharacterEncExpData::Read(Columns& in) {
  in.Id(ID);
  in("Grade", Grade);
  in("NextGetChracterNum", NextGetChracterNum);
  in("RewardEncEXP", RewardEncEXP);
  in("RewardPackageID", RewardPackageID);
}

Row<CharacterEncExpData> CharacterEncExpDataStorage::GetCharacterEncExpData(std::int32_t grade,
                                                                            std::int32_t level) const {
  const Row<CharacterEncExpData> row = Find(level);
  // The level is looked up as a row ID and the grade only checks the hit: the ID of a grade 4 row
  // asked for with grade 3 gives null.
  return row && row->Grade == grade ? row : nullptr;
}

void CharacterEncExpDataStorage::Enter(std::int32_t, CharacterEncExpData& row) { m_grades[row.Grade].push_back(&row); }

// Rows are grouped as they come in, so the groups are lowest first only after this sort.
void CharacterEncExpDataStorage::Finish(LoadedFrom) { SortGroupsById(m_grades); }

ADD_LOAD_STEPS(CharacterEncExpDataStorage);

}  // namespace game
