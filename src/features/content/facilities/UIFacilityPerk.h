#pragma once

#include "features/content/facilities/FacilityRules.h"
#include "ui/kit/Kit.h"

namespace game {

class UIFacilityToggle;

// One group of the farm's list: its title and a toggle for each of its perks.
class UIFacilityPerk : public Component {
 public:
  void Bind(Binder& b) override;
  void Initialize(const FarmPerkGroup& group);

 private:
  Weak<Label> m_textTitle;
  Weak<Node> m_toggleParent;
  Blueprint<UIFacilityToggle> m_toggleTemplate;
};

}  // namespace game
