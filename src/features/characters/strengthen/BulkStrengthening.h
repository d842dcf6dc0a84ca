#pragma once

#include "features/characters/strengthen/Strengthening.h"

// Many strengthenings in one request. Both forms take the first set of materials of a grade, whatever the realm.
namespace game {

// All that copies of one character at the rare or the heroic grade allow. The highest levels become the targets.
List<Strengthening> FastStrengthenings();
// All that characters of one realm at the grade between those two allow.
List<Strengthening> SuggestedStrengthenings();

}  // namespace game
