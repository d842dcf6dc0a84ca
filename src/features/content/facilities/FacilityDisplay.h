#pragma once

#include <string>

#include "features/content/facilities/FacilityRules.h"

// The texts and pictures that several parts of the facility screen and its popups show.
namespace game {

class UINeedCurrencyBar;

std::string FacilityName(FacilityType type);
std::string FacilityDescription(FacilityType type);
std::string FacilityPicture(FacilityType type);
// "Build" at level 0, else "Upgrade".
std::string FacilityActionText(int level);
// "Lv.3", with the prefix in a smaller size.
std::string FacilityLevelText(int level, int prefixSize);
// The green mark of a level that cannot rise any more.
std::string MaxString();

std::string PerkPercentText(const Perk& perk);
std::string PerkPicture(const Perk& perk);
// The toast for the perk's LevelUpRefusal(), which may name the facility.
std::string PerkRefusalText(const Perk& perk);

void ShowFees(UINeedCurrencyBar& bar, const Fees& fees);

}  // namespace game
