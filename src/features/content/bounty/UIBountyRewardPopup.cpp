/*
 * Fills the reward calendar with one cell for each entry of kWeek, whose order sets the cells from
 * Monday to Sunday.
 */
#include "features/content/bounty/UIBountyRewardPopup.h"

namespace game {
namespace {

const RegisterClass<UIBountyRewardPopup> kClass;

constexpr Weekday kWeek[] = {Weekday::Monday, Weekday::Tuesday,  Weekday::Wednesday, Weekday::Thursday,
                             Weekday::Friday, Weekday::Saturday, Weekday::Sunday};

}  // namespace

void UIBountyRewardPopup::OpenInit() {
  ShowRows(*m_days, m_dayTemplate, kWeek, [](UIBountyDayOfWeekItem& cell, Weekday day) { cell.SetInfo(day); });
}

}  // namespace game
