#include "gamedata/tables/FacilityLevelData.h"

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void FacilityLevelData::Read(Columns& in) {
  in("FacilityType", FacilityType);
  in("Level", Level);
  in("LimitType", LimitType);
  in("LimitIndex", LimitIndex);
  in("FeeIndex1", FeeIndex1);
  in("FeeAmount1", FeeAmount1);
  in("FeeIndex2", FeeIndex2);
  in("FeeAmount2", FeeAmount2);
  in("FeeIndex3", FeeIndex3);
  in("FeeAmount3", FeeAmount3);
  in("BannerImage", BannerImage);
}

void FacilityLevelDataStorage::Enter(std::int32_t id, FacilityLevelData& row) {
  constexpr std::int32_t kTopLevel = 999;
  TwoKeyTable::Enter(id, row);
  if (row.LimitType == kTopLevel) s_maxLevel = row.Level;
}

ADD_LOAD_STEPS(FacilityLevelDataStorage);

}  // namespace game
