/*
 * Shows one event as a banner and opens the popup that suits its type. Setup must come first,
 * since the countdown, the notice and the tap all read the row it stores. The list then calls
 * SetTime and UpdateNotice each time it opens.
 */
#include "features/rewards/events/UIEventItem.h"

#include "features/rewards/events/UIAttendancePopup.h"
#include "features/rewards/events/UIAttendanceSpecial.h"
#include "features/rewards/events/UIEventShortCutPopup.h"
#include "gamedata/Data.h"
#include "shell/SpriteManager.h"
#include "ui/start/EventPopupManager.h"
#include "ui/widgets/UIRemainTimeText.h"

namespace game {
namespace {

const RegisterClass<UIEventItem> kClass;

}  // namespace

void UIEventItem::Bind(Binder& b) {
  b("m_banner", m_banner)("m_titles", m_titles, 2)("m_timeBox", m_timeBox)("m_textRemainTime", m_textRemainTime);
  b("m_notice", m_notice).On("OnClick", &UIEventItem::OnClick);
}

void UIEventItem::Setup(Row<EventData> event) {
  m_event = event;
  m_banner->SetPicture(Sprites().GetEventBanner(event->BannerImage));
  EventPopupManager::SetTitleText(*event, m_titles);
}

void UIEventItem::SetTime() {
  const bool endsSoon = EndsSoon(m_event->EndTime);
  m_timeBox->SetActive(endsSoon);
  // Stopping comes before the early return, so a countdown from an earlier opening neither runs on
  // nor doubles up with the new one.
  m_countdown.Stop();
  if (!endsSoon) return;
  m_countdown = Start(UIRemainTimeText::UpdateRemainTime(m_event->EndTime, m_textRemainTime, [this] { Hide(); }));
}

void UIEventItem::OnClick() {
  Accept();
  switch (m_event->EventType) {
    case EventType::Attendance: return OpenAttendance();
    case EventType::ShortCut:
    // Both types carry a ShortcutType in EventIndex, which the popup reads as its destination.
    case EventType::PickupGacha: return Ui().Open<UIEventShortCutPopup>()->SetInfo(*m_event);
    default: return;
  }
}

void UIEventItem::OpenAttendance() const {
  // Here EventIndex is the id of an attendance. It must exist in the table, because the result is
  // dereferenced at once.
  const AttendanceData& attendance = *Data().AttendanceDataStorage()->GetAttendanceData(m_event->EventIndex);
  // Types 1 and 2 have a popup of their own; an attendance of another type goes to the ordinary
  // one.
  if (UIAttendanceSpecial::Shows(attendance)) return Ui().Open<UIAttendanceSpecial>()->SetInfo(attendance, *m_event);
  Ui().Open<UIAttendancePopup>()->SetInfo(attendance, *m_event);
}

}  // namespace game
