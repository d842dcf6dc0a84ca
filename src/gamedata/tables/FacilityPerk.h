#pragma once

#include <cstdint>
#include <string>

#include "gamedata/Table.h"

namespace game {

// What the perks of all facilities have in common.
struct FacilityPerk {
  std::string PerkIcon;
  std::int32_t PerkLevel = 0;
  std::string PerkTitle;  // text keys
  std::string PerkDesc;
  std::int32_t LevelupItemIndex01 = 0;  // items that the next level costs
  std::int32_t LevelupItemAmount01 = 0;
  std::int32_t LevelupItemIndex02 = 0;
  std::int32_t LevelupItemAmount02 = 0;
  std::int32_t LevelupItemIndex03 = 0;
  std::int32_t LevelupItemAmount03 = 0;
  std::string BannerImage;

  void Read(Columns& in);
};

}  // namespace game
