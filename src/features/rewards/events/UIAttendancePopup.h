#pragma once

#include "features/rewards/events/UIDailyAttendanceItem.h"
#include "features/rewards/events/UINewUserAttendanceItem.h"
#include "gamedata/tables/EventData.h"
#include "ui/kit/Kit.h"

namespace game {

// The days of an ordinary attendance: as rows when it lasts a week at most, else as tiles.
class UIAttendancePopup : public Popup<UIType::kAttendance> {
 public:
  void Bind(Binder& b) override;
  void Initialize() override;
  void Close() override;

  void SetInfo(const AttendanceData& attendance, const EventData& event);

 private:
  void ShowTiles(const AttendanceData& attendance);
  void UpdateLastItem();

  Weak<Image> m_background;
  List<Weak<Label>> m_titles;
  Weak<Label> m_textResetNote;
  Weak<Node> m_dailyPanel;
  Blueprint<UIDailyAttendanceItem> m_dailyTemplate;
  Weak<ScrollView> m_newUserPanel;
  Weak<Node> m_newUserDays;
  Blueprint<UINewUserAttendanceItem> m_newUserTemplate;
  Weak<Node> m_bonusRow;
  Weak<UINewUserAttendanceItem> m_lastItem;
};

}  // namespace game
