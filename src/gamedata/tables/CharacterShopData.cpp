/*
 * Reads the offers of the character shop, each with its price per pull, its ticket, its featured
 * character and the time it runs.
 */
#include "gamedata/tables/CharacterShopData.h"

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void CharacterShopData::Read(Columns& in) {
  in.Id(ID);
  in("Package", Package);
  in("Ceiling", Ceiling);
  in("CurrencyID", CurrencyID);
  in("CurrencyCount", CurrencyCount);
  in("SubCurrencyID", SubCurrencyID);
  in("SubCurrencyCount", SubCurrencyCount);
  in("Consecutive10Sale", Consecutive10Sale);
  in("PickupCharacterID", PickupCharacterID);
  in("MileageCeiling", MileageCeiling);
  in("MileagePackageID", MileagePackageID);
  in("StartTime", StartTime);
  in("EndTime", EndTime);
  in("ReplaceTimeDuration", ReplaceTimeDuration);
  in("RateBonusGrade", RateBonusGrade);
  in("RateBonusRealm", RateBonusRealm);
  in("MinCount", MinCount);
  in("MaxCount", MaxCount);
  // Read as a whole number and then converted, unlike Consecutive10Sale, which goes straight into
  // its float. No scaling takes place: 15 becomes 15.0, not 0.15.
  RateBonus = static_cast<float>(in.Get<std::int32_t>("RateBonus"));
}

ADD_LOAD_STEPS(CharacterShopDataStorage);

}  // namespace game
