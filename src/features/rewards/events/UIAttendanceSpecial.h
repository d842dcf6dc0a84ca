#pragma once

#include "features/rewards/events/UIAttendanceSpecialDayReward.h"
#include "gamedata/tables/EventData.h"
#include "ui/kit/Kit.h"

namespace game {

// The days of an attendance of type 1 or 2, as cards below a picture of its type.
class UIAttendanceSpecial : public Popup<UIType::kAttendanceSpecial> {
 public:
  static bool Shows(const AttendanceData& attendance);

  void Bind(Binder& b) override;
  void Initialize() override;
  void Close() override;

  void SetInfo(const AttendanceData& attendance, const EventData& event);

 private:
  List<Weak<Node>> m_backgrounds;  // by AttendanceType, from 1
  Weak<Label> m_textTitle;
  Weak<Node> m_timeBox;
  Weak<Label> m_textRemainTime;
  Weak<Label> m_textResetNote;
  Weak<Node> m_days;
  Blueprint<UIAttendanceSpecialDayReward> m_dayTemplate;
  TaskHandle m_countdown;
};

}  // namespace game
