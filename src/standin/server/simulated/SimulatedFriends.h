#pragma once

#include "standin/server/Turn.h"

// How the simulated players behave as friends of the turn's player.
namespace game::server {

void AskNewcomerForFriendship(Turn& turn);

// Works out what they have done by now: they accept the player's requests, and as friends send a heart each day.
void UpdateSimulatedFriends(Turn& turn);

}  // namespace game::server
