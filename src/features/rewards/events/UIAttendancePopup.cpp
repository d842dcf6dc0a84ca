/*
 * Fills the popup of an ordinary attendance. SetInfo sets the titles and the background, then
 * picks one of two panels by the attendance's length. Both panels get their days from ShowDays;
 * the tiles also have a bonus, which must be redrawn when another day is claimed. Closing
 * refreshes the notices of the event list, because a claim may have changed them.
 */
#include "features/rewards/events/UIAttendancePopup.h"

#include "features/rewards/events/UIEvent.h"
#include "shell/SpriteManager.h"
#include "ui/start/EventPopupManager.h"

namespace game {
namespace {

const RegisterClass<UIAttendancePopup> kClass;

}  // namespace

void UIAttendancePopup::Bind(Binder& b) {
  b("m_background", m_background)("m_titles", m_titles, 2)("m_textResetNote", m_textResetNote);
  b("m_dailyPanel", m_dailyPanel)("m_dailyTemplate", m_dailyTemplate);
  b("m_newUserPanel", m_newUserPanel)("m_newUserDays", m_newUserDays)("m_newUserTemplate", m_newUserTemplate);
  b("m_bonusRow", m_bonusRow)("m_lastItem", m_lastItem);
}

void UIAttendancePopup::Initialize() { m_textResetNote->SetText(DailyResetNote()); }

void UIAttendancePopup::Close() {
  Accept();
  UIPopup::Close();
  Ui().Get<UIEvent>()->UpdateNotice();
}

void UIAttendancePopup::SetInfo(const AttendanceData& attendance, const EventData& event) {
  EventPopupManager::SetTitleText(event, m_titles);
  m_background->SetPicture(Sprites().GetAttendanceBg(attendance.Background));
  // A length equal to kWeekMaxDay still counts as a week.
  const bool isWeek = attendance.MaxDay <= AttendanceManager::kWeekMaxDay;
  m_dailyPanel->SetActive(isWeek);
  m_newUserPanel->SetActive(!isWeek);
  isWeek ? ShowDays(*m_dailyPanel, m_dailyTemplate, attendance) : ShowTiles(attendance);
}

void UIAttendancePopup::ShowTiles(const AttendanceData& attendance) {
  ShowDays(*m_newUserDays, m_newUserTemplate, attendance);
  // ShowDays must have run before this, since the loop hooks the tiles it finds below
  // m_newUserDays.
  for (AttendanceDay* day : m_newUserDays->GetAllBelow<AttendanceDay>()) day->Received = [this] { UpdateLastItem(); };
  const bool hasBonus = attendance.ID == AttendanceManager::kBonusAttendanceID;
  m_bonusRow->SetActive(hasBonus);
  // The bonus shares the attendance's id; kBonusDay as its day makes AttendanceDay ask for the
  // state of the last attendance instead.
  if (hasBonus) m_lastItem->SetInfo(attendance.ID, AttendanceManager::kBonusDay, attendance.BonusPackageIndex);
  m_newUserPanel->SetVerticalPosition(1);
}

// The bonus opens with the claim of the last missing day.
void UIAttendancePopup::UpdateLastItem() {
  // Without a bonus the row is inactive, and m_lastItem holds no ids of this attendance to draw
  // from.
  if (m_bonusRow->IsActive()) m_lastItem->Redraw();
}

}  // namespace game
