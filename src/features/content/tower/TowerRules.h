#pragma once

#include "gamedata/Towers.h"
#include "gamedata/tables/StageInfoData.h"

namespace game {

inline constexpr int kRealms = 4;  // each has a tower

enum class FloorState { kCleared, kCurrent, kLocked };

FloorState StateOfFloor(const StageInfoData& floor);
// The number of the floor to climb next. On a finished tower it is that after the last.
int NextFloorNumber(StageType tower);
bool IsFinished(StageType tower);
// Where a tower's list opens: at the floor to climb next, or else at the last one.
int FocusIndex(const List<Row<StageInfoData>>& floors);
// The common tower needs no ticket. The four of the realms share those of the day.
bool HasTicketFor(StageType tower);

}  // namespace game
