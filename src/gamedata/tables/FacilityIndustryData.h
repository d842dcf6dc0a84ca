#pragma once

#include <cstdint>

#include "gamedata/Table.h"
#include "gamedata/tables/FacilityPerk.h"

namespace game {

struct FacilityIndustryData : FacilityPerk {
  std::int32_t PerkType = 0;
  std::int32_t EquipmentCategory = 0;
  std::int32_t AddMaterial = 0;  // per cent

  void Read(Columns& in);
};

class FacilityIndustryDataStorage
    : public TwoKeyTable<FacilityIndustryData, &FacilityIndustryData::PerkType, &FacilityIndustryData::PerkLevel> {
 public:
  static constexpr TableSource kSource{"FacilityIndustryData", "facilityindustrydata"};

  Row<FacilityIndustryData> GetFacilityIndustryData(std::int32_t type, std::int32_t level) const {
    return FindBoth(type, level);
  }
  const Dict& FacilityIndustryDataDict() const { return m_rows; }
};

}  // namespace game
