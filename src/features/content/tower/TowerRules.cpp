/*
 * Derives a floor's state by comparing the stage it requires with the tower's last cleared stage.
 * No state is stored per floor, so the menu and the list follow the player data at the moment they
 * ask.
 */
#include "features/content/tower/TowerRules.h"

#include <algorithm>

#include "gamedata/Data.h"
#include "player/ClientDataManager.h"
#include "player/LocalChanges.h"
#include "protocol/battle/InfiniteDungeon.h"

namespace game {

FloorState StateOfFloor(const StageInfoData& floor) {
  // With 1005 cleared last, the floor that requires 1005 is current, one that requires 1004 is
  // cleared and one that requires 1006 is locked. This needs stage numbers that rise with the
  // floors.
  const int lastCleared = Player().GetInfiniteDungeonLastClearStage(floor.StageType);
  if (floor.ConditionStageIndex == lastCleared) return FloorState::kCurrent;
  return floor.ConditionStageIndex < lastCleared ? FloorState::kCleared : FloorState::kLocked;
}

int NextFloorNumber(StageType tower) {
  const auto cleared =
      Data().StageInfoDataStorage()->GetStageInfoData(Player().GetInfiniteDungeonLastClearStage(tower));
  // A last clear without a table row means that no floor is won yet, so the climb starts at 1.
  // After floor 7 the answer is 8.
  return cleared ? cleared->StageSubType + 1 : 1;
}

bool IsFinished(StageType tower) {
  return std::ranges::none_of(Data().StageInfoDataStorage()->GetTypeStages(tower),
                              [](auto floor) { return StateOfFloor(*floor) == FloorState::kCurrent; });
}

int FocusIndex(const List<Row<StageInfoData>>& floors) {
  const auto current = std::ranges::find(floors, FloorState::kCurrent, [](auto floor) { return StateOfFloor(*floor); });
  // Without a current floor, a list of 50 gives 49. An empty list gives -1.
  return static_cast<int>(current == floors.end() ? std::ssize(floors) - 1 : current - floors.begin());
}

bool HasTicketFor(StageType tower) {
  RefreshInfiniteDungeonTicket();
  return tower == StageType::kInfinite || Player().InfiniteDungeonInfo->Ticket > 0;
}

}  // namespace game
