#pragma once

#include "core/DateTime.h"
#include "ui/kit/Kit.h"

namespace game {

// One day of the calendar, with what its bounties pay.
class UIBountyDayOfWeekItem : public Component {
 public:
  void Bind(Binder& b) override;
  void SetInfo(Weekday day);

 private:
  Weak<Label> m_textDay;
  Weak<Node> m_OnBackground;  // marks today
  List<Weak<Image>> m_images;
};

}  // namespace game
