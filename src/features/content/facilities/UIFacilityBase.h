#pragma once

#include <vector>

#include "features/content/facilities/FacilityRules.h"
#include "ui/kit/Kit.h"

namespace game {

class UIFacilityToggle;

// The perk toggles of one facility, of which at most one is on.
class UIFacilityBase : public Component {
 public:
  // Called once, when the scene has loaded.
  virtual void Initialize() {}
  // Shows the perks as the player has them now. The toggle of a perk that the table lacks is hidden.
  void SetInfo();
  virtual void Select(const UIFacilityToggle& selected);
  virtual void Deselect();

 private:
  // Shows the perk on its toggle, under the name that this facility gives it.
  virtual void SetToggle(UIFacilityToggle& toggle, const Perk& perk) = 0;
  std::vector<UIFacilityToggle*> Toggles() const;
};

}  // namespace game
