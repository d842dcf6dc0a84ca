#include "gamedata/tables/FacilityPerk.h"

#include "gamedata/Columns.h"

namespace game {

void FacilityPerk::Read(Columns& in) {
  in("PerkIcon", PerkIcon);
  in("PerkLevel", PerkLevel);
  in("PerkTitle", PerkTitle);
  in("PerkDesc", PerkDesc);
  in("LevelupItemIndex01", LevelupItemIndex01);
  in("LevelupItemAmount01", LevelupItemAmount01);
  in("LevelupItemIndex02", LevelupItemIndex02);
  in("LevelupItemAmount02", LevelupItemAmount02);
  in("LevelupItemIndex03", LevelupItemIndex03);
  in("LevelupItemAmount03", LevelupItemAmount03);
  in("BannerImage", BannerImage);
}

}  // namespace game
