#pragma once

#include <set>

#include "standin/server/Turn.h"

// The past of a simulated player: how far it has come, its milestones, and its latest victories, which are really
// fought. Both functions need its characters and stored parties.
namespace game::server {

// Wins the row's stage and the one before it. The characters gain levels until they do.
void PlayCampaign(Turn& turn, const SimulatedPlayerData& row);
// Wins the row's floor of each tower. Where the tower is lower or the party too weak, it wins a floor further down.
// `wonFloors` gathers the floors for which any of the players has stored a victory.
void ClimbTowers(Turn& turn, const SimulatedPlayerData& row, std::set<std::int32_t>& wonFloors);

}  // namespace game::server
