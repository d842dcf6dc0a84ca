#pragma once

#include "features/rewards/events/AttendanceDay.h"

namespace game {

// The tile of one day of a long attendance, or of its bonus.
class UINewUserAttendanceItem : public AttendanceDay {
 public:
  void Bind(Binder& b) override;

 protected:
  void Draw(State state, const PackageData& reward) override;

 private:
  Weak<Label> m_textDay;
  Weak<Label> m_textValue;
  Weak<Image> m_icon;
  Weak<Node> m_currentGo;
  Weak<Node> m_checkGo;
  Weak<Node> m_disableGo;
  Weak<Node> m_button;
};

}  // namespace game
