#pragma once

#include "features/campaign/party/Parties.h"

namespace game {

// Whether the party screen forms an attack or a defence of the arena.
inline bool IsArenaStage() { return Stage().StageType == StageType::kArena; }

// The party screen's start button in the arena. Stores and sends the attack parties, calculates every round, and
// reports the outcome. When the server has answered, it closes the party screen and replays the match. An empty party
// is refused with a toast.
void StartArenaMatch(const Parties& parties);

}  // namespace game
