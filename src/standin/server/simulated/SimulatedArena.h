#pragma once

#include "standin/server/arena/ArenaBoard.h"

// How the simulated players take part in an arena.
namespace game::server {

// Puts them on the board of a season that has just begun. Those who are further in the campaign have higher scores.
void EnterSimulatedPlayers(Turn& turn, ArenaBoard& board);

// A new defence is attacked within minutes.
void PlanFirstAttack(const Turn& turn, ArenaEntry& entry);

// Fights the attacks on the turn's player that were due by now, a few for each day. The player must have an entry.
void LetSimulatedPlayersAttack(Turn& turn, ArenaBoard& board);

}  // namespace game::server
