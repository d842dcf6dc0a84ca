/*
 * Reads a farm perk: the columns shared through FacilityPerk first, then its own three.
 */
#include "gamedata/FacilityFarmData.h"

#include "gamedata/Columns.h"

namespace game {

void FacilityFarmData::Read(Columns& in) {
  FacilityPerk::Read(in);
  in("PerkType", PerkType);
  in("AddRewardType", AddRewardType);
  in("AddRewardRatio", AddRewardRatio);
}

}  // namespace game
