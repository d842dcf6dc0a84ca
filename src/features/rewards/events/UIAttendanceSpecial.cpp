/*
 * Fills the popup for the attendances whose type has a background of its own. The event list asks
 * Shows before it opens this popup, and SetInfo relies on that answer because it turns the type
 * into an index. Closing refreshes the notices of the event list, as a claim may have changed
 * them.
 */
#include "features/rewards/events/UIAttendanceSpecial.h"

#include "core/Format.h"
#include "features/rewards/events/UIEvent.h"
#include "ui/widgets/UIRemainTimeText.h"

namespace game {
namespace {

const RegisterClass<UIAttendanceSpecial> kClass;

constexpr int kTypes = 2;

}  // namespace

bool UIAttendanceSpecial::Shows(const AttendanceData& attendance) {
  return attendance.AttendanceType >= 1 && attendance.AttendanceType <= kTypes;
}

void UIAttendanceSpecial::Bind(Binder& b) {
  b("m_backgrounds", m_backgrounds, kTypes)("m_textTitle", m_textTitle)("m_textRemainTime", m_textRemainTime);
  b("m_textResetNote", m_textResetNote)("m_days", m_days)("m_dayTemplate", m_dayTemplate)("m_timeBox", m_timeBox);
}

void UIAttendanceSpecial::Initialize() { m_textResetNote->SetText(DailyResetNote()); }

void UIAttendanceSpecial::Close() {
  UIPopup::Close();
  Ui().Get<UIEvent>()->UpdateNotice();
}

void UIAttendanceSpecial::SetInfo(const AttendanceData& attendance, const EventData& event) {
  // Types count from 1 and the list from 0, so type 2 shows the background at index 1.
  ShowOnly(m_backgrounds, attendance.AttendanceType - 1);
  m_textTitle->SetText(Texts().GetString(Format("ui_event_attendance_title_1_{0}", event.ID)));
  ShowDays(*m_days, m_dayTemplate, attendance);
  m_timeBox->SetActive(EndsSoon(attendance.EndTime));
  // The countdown of an earlier SetInfo is stopped first, so that two of them do not write to the
  // same label.
  m_countdown.Stop();
  m_countdown = Start(UIRemainTimeText::UpdateRemainTime(attendance.EndTime, m_textRemainTime));
}

}  // namespace game
