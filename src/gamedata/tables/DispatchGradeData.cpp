#include "gamedata/tables/DispatchGradeData.h"

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void DispatchGradeData::Read(Columns& in) {
  in.Id(Grade);
  in("MissionNumber", MissionNumber);
  in("MissionMaxNumber", MissionMaxNumber);
  in("UpgradeRequired", UpgradeRequired);
  in("Duration", Duration);
  in("MissionRatio1", MissionRatio1);
  in("MissionRatio2", MissionRatio2);
  in("MissionRatio3", MissionRatio3);
  in("MissionRatio4", MissionRatio4);
  in("MissionRatio5", MissionRatio5);
  in("MissionRatio6", MissionRatio6);
  in("MissionRatio7", MissionRatio7);
  in("MissionRatio8", MissionRatio8);
  in("MissionRatio9", MissionRatio9);
}

ADD_LOAD_STEPS(DispatchGradeDataStorage);

}  // namespace game
