/*
 * Renews the tickets for bounties and towers when they are first asked for on a new day. Code that
 * uses tickets must therefore go through Bounties or Towers, as the player's record alone may
 * still show yesterday's.
 */
#include "standin/server/Tickets.h"

namespace game::server {

protocol::BountyInfo& Bounties(Turn& turn) {
  protocol::BountyInfo& info = *turn.Player.BountyInfo;
  if (!turn.IsNewDay(info.LastCheckTime)) return info;
  info.Ticket = turn.Constants.BountyDailyEntry;
  info.TicketBuyCount = 0;
  info.LastCheckTime = turn.Now;
  return info;
}

protocol::InfiniteDungeonInfo& Towers(Turn& turn) {
  protocol::InfiniteDungeonInfo& info = *turn.Player.InfiniteDungeonInfo;
  if (!turn.IsNewDay(info.LastCheckTime)) return info;
  info.Ticket = turn.Constants.InfinityDungeonClearLimit;
  info.LastCheckTime = turn.Now;
  return info;
}

bool IsNextFloor(const protocol::InfiniteDungeonInfo& mine, const StageInfoData& floor) {
  const auto cleared = FindBy(mine.ClearInfoList, &protocol::InfiniteDungeonClearInfo::InfiniteDungeonID,
                              static_cast<std::int32_t>(floor.StageType));
  // Progress is kept for each StageType. Without an entry it counts as 0, so only a floor whose
  // condition is 0 comes next.
  return floor.ConditionStageIndex == (cleared ? cleared->LastClearedStage : 0);
}

}  // namespace game::server
