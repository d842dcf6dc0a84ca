#pragma once

#include "features/characters/strengthen/Strengthening.h"
#include "model/Item.h"

namespace game {

// Changes the player's state and the strengthening tab's list after the server has agreed. Returns the equipment that
// the materials wore; the reward popup takes it off.
List<Ref<Item>> ApplyStrengthenings(const List<Strengthening>& strengthenings);

}  // namespace game
