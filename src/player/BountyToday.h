/*
 * Decides whether a bounty is open by the weekday that BountyDayAt finds from the server's time
 * and the daily refresh time.
 */
#pragma once

#include "core/TimeUtility.h"
#include "gamedata/tables/BountyData.h"
#include "gamedata/tables/GameConstantsData.h"
#include "model/BountyDay.h"
#include "player/ClientDataManager.h"

namespace game {

inline Weekday BountyToday() {
  return BountyDayAt(TimeUtility::ServerBaseUtcNow(), Player().GameConstants().DailyRefreshTime);
}

inline bool IsOpenToday(const BountyData& bounty) { return bounty.EntryDay.Contains(BountyToday()); }

}  // namespace game
