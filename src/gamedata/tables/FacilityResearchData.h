#pragma once

#include <cstdint>

#include "core/OrderedMap.h"
#include "gamedata/Table.h"
#include "gamedata/tables/FacilityPerk.h"

namespace game {

struct FacilityResearchData : FacilityPerk {
  std::int32_t JobType = 0;  // whose characters it strengthens
  std::int32_t AddRewardType = 0;
  std::int32_t AddRewardRatio = 0;           // per cent
  OrderedMap<std::int32_t, float> BuffDict;  // buff id to value

  void Read(Columns& in);
};

class FacilityResearchDataStorage
    : public TwoKeyTable<FacilityResearchData, &FacilityResearchData::JobType, &FacilityResearchData::PerkLevel> {
 public:
  static constexpr TableSource kSource{"FacilityResearchData", "facilityresearchdata"};

  Row<FacilityResearchData> GetFacilityResearchData(std::int32_t job, std::int32_t level) const {
    return FindBoth(job, level);
  }
  const Dict& FacilityResearchDataDict() const { return m_rows; }
};

}  // namespace game
