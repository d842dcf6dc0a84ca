#include "gamedata/tables/FacilityFarmData.h"

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void FacilityFarmData::Read(Columns& in) {
  FacilityPerk::Read(in);
  in("PerkType", PerkType);
  in("AddRewardType", AddRewardType);
  in("AddRewardRatio", AddRewardRatio);
}

ADD_LOAD_STEPS(FacilityFarmDataStorage);

}  // namespace game
