#pragma once

#include <string>

#include "core/OrderedMap.h"
#include "features/campaign/party/Party.h"

// What differs on the party screen before a battle of the dungeon.
namespace game {

// Whether the current stage is a battle of the dungeon.
bool IsDungeonStage();

// The enemies of the run's current battle who are still alive, by slot. The slot of a dead one stays empty.
OrderedMap<int, Ref<StageMonsterData>> LivingDungeonEnemies();

// Gives a participant the health and rage that it carries, and a recruit's own equipment.
void ApplyDungeonState(battle::BattleParticipant& participant);

// The party's combat power with the items of the run.
float DungeonPowerOf(const Party& party);
// The share of the dungeon power that comes from the run, as "+12.5%". It is empty when there is nothing to tell.
std::string DungeonBonusText(float dungeonPower, float basePower);

}  // namespace game
