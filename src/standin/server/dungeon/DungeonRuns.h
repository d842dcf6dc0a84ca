#pragma once

#include "protocol/battle/InstanceDungeon.h"
#include "standin/server/Turn.h"

// What the server puts into a dungeon run: its enemies, and the offers after a won battle. The runs themselves are kept
// in the InstanceDungeonList of the login answer.
namespace game::server {

// Drops the expired runs, and begins a run in each open dungeon that has none.
void RenewDungeonRuns(Turn& turn);

// Draws three different items by their Ratio. An item with an AppearLimit is offered until the run holds that many.
List<Ref<protocol::InstanceItemnInfo>> DrawItemOffer(Turn& turn, const protocol::InstanceDungeonInfo& run);
// Draws one recruit from each CharacterArrange list of the run's next slot. Only a camp has such lists.
List<Ref<protocol::InstanceCharacterInfo>> DrawRecruitOffer(Turn& turn, const protocol::InstanceDungeonInfo& run);

}  // namespace game::server
