#pragma once

#include "core/List.h"
#include "core/Row.h"
#include "gamedata/tables/CharacterEncExpData.h"
#include "protocol/growth/Encyclopedia.h"

namespace game {

// The steps of the collection for a character, the lowest first. They depend on the grade with which it is born; some
// grades have none.
List<Row<CharacterEncExpData>> EncyclopediaStepsOf(int characterID);
// The step that the character's next reward is for; empty after the last one.
Row<CharacterEncExpData> NextEncyclopediaStep(const protocol::EncyclopediaCharacterInfo& entry);
// The next step if the player has collected enough copies for it; empty otherwise.
Row<CharacterEncExpData> DueEncyclopediaStep(const protocol::EncyclopediaCharacterInfo& entry);

}  // namespace game
