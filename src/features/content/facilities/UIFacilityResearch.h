#pragma once

#include "features/content/facilities/UIFacilityBase.h"

namespace game {

// The research's perks, one for each job.
class UIFacilityResearch : public UIFacilityBase {
 private:
  void SetToggle(UIFacilityToggle& toggle, const Perk& perk) override;
};

}  // namespace game
