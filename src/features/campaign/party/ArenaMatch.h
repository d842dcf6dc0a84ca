#pragma once

#include "features/campaign/party/Parties.h"

namespace game {

// The party screen's start button in the arena. Stores and sends the attack parties, calculates every round, and
// reports the outcome. When the server has answered, it closes the party screen and replays the match. An empty party
// is refused with a toast.
void StartArenaMatch(const Parties& parties);

}  // namespace game
