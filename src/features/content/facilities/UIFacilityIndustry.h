#pragma once

#include "features/content/facilities/UIFacilityBase.h"

namespace game {

// The industry's perks, one for each category of equipment.
class UIFacilityIndustry : public UIFacilityBase {
 private:
  void SetToggle(UIFacilityToggle& toggle, const Perk& perk) override;
};

}  // namespace game
