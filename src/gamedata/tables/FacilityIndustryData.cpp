#include "gamedata/tables/FacilityIndustryData.h"

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void FacilityIndustryData::Read(Columns& in) {
  FacilityPerk::Read(in);
  in("PerkType", PerkType);
  in("EquipmentCategory", EquipmentCategory);
  in("AddMaterial", AddMaterial);
}

ADD_LOAD_STEPS(FacilityIndustryDataStorage);

}  // namespace game
