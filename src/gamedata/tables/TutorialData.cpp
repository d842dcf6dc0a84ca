/*
 * Reads tutorial steps and indexes those that start a tutorial by their start type and index.
 */
#include "gamedata/tables/TutorialData.h"

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void TutorialData::Read(Columns& in) {
  in.Id(index);
  in("NextTutorial", NextTutorial);
  in("RequireGameObject", RequireGameObject);
  in("StartType", StartType);
  in("StartIndex", StartIndex);
  in("TouchContinue", TouchContinue);
  in("Path", Paths);
  in("TextPos", TextPos);
  in("WaitTime", WaitTime);
  in("TextID", TextID);
}

Row<TutorialData> TutorialDataStorage::GetTutorialData(std::int32_t startType, std::int32_t startIndex) const {
  return FindIn(m_starts, GetKey(startType, startIndex));
}

void TutorialDataStorage::Enter(std::int32_t, TutorialData& row) {
  // Steps with StartType 0 are found by id only. Type 2 with index 15 gives key 20015; an index of
  // 10000 would run into the next type.
  if (row.StartType > 0) m_starts.Add(GetKey(row.StartType, row.StartIndex), &row);
}

ADD_LOAD_STEPS(TutorialDataStorage);

}  // namespace game
