/*
 * Finds the bounties of a weekday and puts a bounty's open days into words. ClosedTodayText builds
 * on EntryDaysOf, which takes each name from NameOfWeekday.
 */
#include "features/content/bounty/Bounties.h"

#include "core/Format.h"
#include "gamedata/Data.h"
#include "shell/StringBagStorage.h"

namespace game {

List<Row<BountyData>> BountiesOn(Weekday day) {
  List<Row<BountyData>> open;
  for (const auto& [id, bounty] : Data().BountyDataStorage()->BountyDataDict()) {
    if (bounty.EntryDay.Contains(day)) open.push_back(&bounty);
  }
  return open;
}

// The day's number ends the text key, so a day with the value 1 reads "ui_day_01".
std::string NameOfWeekday(Weekday day) { return Texts().GetString(Format("ui_day_0{0}", static_cast<int>(day))); }

std::string EntryDaysOf(const BountyData& bounty, std::string_view separator) {
  std::string days;
  for (const Weekday day : bounty.EntryDay) {
    // Nothing is added before the first name, so a single day has no separator.
    if (!days.empty()) days += separator;
    days += NameOfWeekday(day);
  }
  return days;
}

std::string ClosedTodayText(const BountyData& bounty) {
  return Texts().GetString("mn_bounty_toast_02", EntryDaysOf(bounty, Texts().GetString("ui_list_joint")));
}

}  // namespace game
