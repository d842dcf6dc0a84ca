#include "gamedata/tables/FacilityResearchData.h"

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void FacilityResearchData::Read(Columns& in) {
  FacilityPerk::Read(in);
  in("JobType", JobType);
  in("AddRewardType", AddRewardType);
  in("AddRewardRatio", AddRewardRatio);
  for (int n = 1; n <= 6; ++n) {
    const auto buff = in.Get<std::int32_t>(ColumnName("BuffIndex0").With(n));
    if (buff == 0) break;
    BuffDict.Add(buff, in.Get<float>(ColumnName("BuffValue0").With(n)));
  }
}

ADD_LOAD_STEPS(FacilityResearchDataStorage);

}  // namespace game
