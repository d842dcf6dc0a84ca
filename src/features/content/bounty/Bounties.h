#pragma once

#include <string>
#include <string_view>

#include "gamedata/tables/BountyData.h"
#include "player/BountyToday.h"

namespace game {

// The bounties that are open on a weekday, in the order of their table.
List<Row<BountyData>> BountiesOn(Weekday day);

std::string NameOfWeekday(Weekday day);
// "Mon,Thu" with a comma as the separator.
std::string EntryDaysOf(const BountyData& bounty, std::string_view separator);
// The toast for a tap on a bounty that is closed today.
std::string ClosedTodayText(const BountyData& bounty);

}  // namespace game
