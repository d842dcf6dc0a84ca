#pragma once

#include <string>

#include "core/List.h"
#include "core/Ref.h"
#include "core/Row.h"
#include "protocol/battle/InstanceDungeon.h"

// The rules of the dungeon's screens, without widgets. All are about the current run.
namespace game {

struct InstanceItemData;
struct InstanceStageData;
class TempCharacterInfo;

// --- The map
// Slots count from 1. The row is empty for a slot that the dungeon does not have.
Row<InstanceStageData> DungeonSlot(int slotNumber);
// Counts the battles up to this slot, so camps and chests have no number of their own.
int BattleNumberOf(int slotNumber);

// --- Items
using DungeonItems = List<Ref<protocol::InstanceItemnInfo>>;

Row<InstanceItemData> ItemDataOf(const protocol::InstanceItemnInfo& item);
// These two leave out the items that have no row.
DungeonItems OfferedItems();
DungeonItems LastingItems();  // those held that are not used up at once
std::string DescriptionOf(const protocol::InstanceItemnInfo& item);
// The members whom the item would help, the strongest first. It is not meant for the items of the front and rear row.
List<Ref<TempCharacterInfo>> GetInstanceTargetCharacters(const protocol::InstanceItemnInfo& item);

// --- Recruits
// Builds the camp characters that the manager lacks, and leaves out those that cannot be built.
List<Ref<TempCharacterInfo>> OfferedRecruits();

}  // namespace game
