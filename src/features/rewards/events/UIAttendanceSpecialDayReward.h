#pragma once

#include "features/rewards/events/AttendanceDay.h"

namespace game {

class UIRewardItem;

// The card of one day of a special attendance. A frame around it takes the tap while it can be claimed.
class UIAttendanceSpecialDayReward : public AttendanceDay {
 public:
  void Bind(Binder& b) override;

 protected:
  void Draw(State state, const PackageData& reward) override;

 private:
  Weak<Label> m_textDay;
  Weak<UIRewardItem> m_rewardItem;
  Weak<Node> m_selectGo;
};

}  // namespace game
