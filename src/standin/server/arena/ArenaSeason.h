#pragma once

#include "gamedata/tables/ArenaInfoData.h"

namespace game::server {

// The end of the season in which the time lies, which is always later than that time. Seasons change at the daily
// reset. SeasonStartDay is the weekday of a weekly season, 0 for Sunday, and the day of the month of a monthly one.
DateTime ArenaSeasonEnd(const ArenaInfoData& arena, DateTime time, int resetHour);

}  // namespace game::server
