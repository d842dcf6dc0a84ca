#pragma once

#include "features/content/bounty/UIBountyDayOfWeekItem.h"
#include "ui/kit/UIClickingPopup.h"

namespace game {

// The calendar of the bounties: what can be earned on each day of the week.
class UIBountyRewardPopup : public Popup<UIType::kBountyReward, UIClickingPopup> {
 public:
  void Bind(Binder& b) override { b("m_days", m_days)("m_dayTemplate", m_dayTemplate); }

 private:
  void OpenInit() override;

  Weak<Node> m_days;
  Blueprint<UIBountyDayOfWeekItem> m_dayTemplate;
};

}  // namespace game
