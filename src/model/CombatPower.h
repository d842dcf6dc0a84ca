#pragma once

#include "model/ModelServices.h"

namespace game {

class LogicDataManager;

// Everything that counts for the combat power of one character.
struct CombatPowerSources {
  int CharacterID = 0;
  int Level = 0;
  int Grade = 0;
  List<Ref<Item>> Equipment;
  BuffAmounts CollectionBuffs;
  BuffAmounts FacilityBuffs;
};

// The client and the local server both ask here, so that others see the power that a player's own card shows.
float CombatPowerOf(const LogicDataManager& data, const CombatPowerSources& sources);

}  // namespace game
