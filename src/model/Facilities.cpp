/*
 * Answers what level a facility has, whether it must wait for another level to grow, and which
 * perk row applies. The level lookup gives 0 for a missing facility, and the growth rule builds on
 * that.
 */
#include "model/Facilities.h"

#include "core/Records.h"
#include "gamedata/LogicDataManager.h"
#include "gamedata/tables/FacilityFarmData.h"
#include "gamedata/tables/FacilityIndustryData.h"
#include "gamedata/tables/FacilityResearchData.h"

namespace game {

using protocol::FacilityInfo;
using protocol::FacilityType;

std::int32_t FacilityLevelOf(const List<Ref<FacilityInfo>>& facilities, FacilityType type) {
  const auto facility = FindBy(facilities, &FacilityInfo::FacilityType, type);
  return facility ? facility->Level : 0;
}

bool IsFacilityHeldBack(const List<Ref<FacilityInfo>>& facilities, FacilityType type, std::int32_t accountLevel) {
  const std::int32_t mainLevel = FacilityLevelOf(facilities, FacilityType::Facility);
  // At account level 5 a main facility of level 4 may grow, one of level 5 may not.
  if (type == FacilityType::Facility) return mainLevel >= accountLevel;
  // Without the first test a missing main facility, level 0, would hold back all others, since any
  // level is at least 0.
  return mainLevel > 0 && FacilityLevelOf(facilities, type) >= mainLevel;
}

Row<FacilityPerk> FacilityPerkOf(const LogicDataManager& data, FacilityType type, std::int32_t perkType,
                                 std::int32_t level) {
  switch (type) {
    case FacilityType::Farm: return data.FacilityFarmDataStorage()->GetFacilityFarmData(perkType, level).Get();
    case FacilityType::Industry:
      return data.FacilityIndustryDataStorage()->GetFacilityIndustryData(perkType, level).Get();
    case FacilityType::Research:
      return data.FacilityResearchDataStorage()->GetFacilityResearchData(perkType, level).Get();
    // The main facility and other types without a perk table end here with an empty row.
    default: return nullptr;
  }
}

}  // namespace game
