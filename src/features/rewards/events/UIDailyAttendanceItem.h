#pragma once

#include "features/rewards/events/AttendanceDay.h"

namespace game {

class UIRewardItem;

// The row of one day of an attendance that lasts a week at most.
class UIDailyAttendanceItem : public AttendanceDay {
 public:
  void Bind(Binder& b) override;

 protected:
  void Draw(State state, const PackageData& reward) override;

 private:
  Weak<Label> m_textDay;
  Weak<UIRewardItem> m_rewardItem;
  Weak<Label> m_textDescription;
  Weak<Node> m_completeGo;
  Weak<Node> m_buttonOn;
  Weak<Node> m_buttonOff;
  List<Weak<Node>> m_bgGos;  // the ordinary background, and that of today
};

}  // namespace game
