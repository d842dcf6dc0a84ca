#pragma once

#include "gamedata/tables/ArenaInfoData.h"

namespace game::server {

// The end of the season in which the time lies. Seasons change at the daily reset. SeasonStartDay is the weekday of a
// weekly season, 0 for Sunday, and the day of the month of a monthly one.
//
// The global season follows the client instead, which announces the next one for the start of the next month: it begins
// on the first at midnight and ends some days before the month does. In those days its end lies before the time.
DateTime ArenaSeasonEnd(const ArenaInfoData& arena, DateTime time, int resetHour);

}  // namespace game::server
