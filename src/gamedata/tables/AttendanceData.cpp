/*
 * Reads attendance events and turns their list of packages into a map keyed by day.
 */
#include "gamedata/tables/AttendanceData.h"

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void AttendanceData::Read(Columns& in) {
  in.Id(ID);
  in("isRepeat", isRepeat);
  in("AttendanceType", AttendanceType);
  in("BonusPackageIndex", BonusPackageIndex);
  in("StartTime", StartTime);
  in("EndTime", EndTime);
  in("Background", Background);
  // MaxDay is raised before it is used as the key: packages 70, 80, 90 become days 1, 2, 3 and
  // MaxDay ends at 3. An empty list leaves it 0.
  for (const std::int32_t package : in.Get<List<std::int32_t>>("PackageIndex")) PackageIndexDict.Add(++MaxDay, package);
}

ADD_LOAD_STEPS(AttendanceDataStorage);

}  // namespace game
