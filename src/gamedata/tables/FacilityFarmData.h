#pragma once

#include <cstdint>

#include "gamedata/Table.h"
#include "gamedata/tables/FacilityPerk.h"

namespace game {

struct FacilityFarmData : FacilityPerk {
  std::int32_t PerkType = 0;
  std::int32_t AddRewardType = 0;   // item of the idle reward that it raises
  std::int32_t AddRewardRatio = 0;  // per cent

  void Read(Columns& in);
};

class FacilityFarmDataStorage
    : public TwoKeyTable<FacilityFarmData, &FacilityFarmData::PerkType, &FacilityFarmData::PerkLevel> {
 public:
  static constexpr TableSource kSource{"FacilityFarmData", "facilityfarmdata"};

  Row<FacilityFarmData> GetFacilityFarmData(std::int32_t type, std::int32_t level) const {
    return FindBoth(type, level);
  }
  const Dict& FacilityFarmDataDict() const { return m_rows; }
};

}  // namespace game
