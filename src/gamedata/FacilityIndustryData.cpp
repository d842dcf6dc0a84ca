/*
 * Reads an industry perk: the columns shared through FacilityPerk, then its own three.
 */
#include "gamedata/FacilityIndustryData.h"

#include "gamedata/Columns.h"

namespace game {

void FacilityIndustryData::Read(Columns& in) {
  FacilityPerk::Read(in);
  in("PerkType", PerkType);
  in("EquipmentCategory", EquipmentCategory);
  in("AddMaterial", AddMaterial);
}

}  // namespace game
