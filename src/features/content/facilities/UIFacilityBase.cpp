/*
 * Treats the toggles found below its node as one group: it fills them, or hides those without
 * table data, and leaves the naming to SetToggle() of the derived panel.
 */
#include "features/content/facilities/UIFacilityBase.h"

#include "features/content/facilities/UIFacilityToggle.h"

namespace game {

std::vector<UIFacilityToggle*> UIFacilityBase::Toggles() const { return GetNode().GetAllBelow<UIFacilityToggle>(); }

void UIFacilityBase::SetInfo() {
  for (UIFacilityToggle* toggle : Toggles()) {
    const Perk perk = toggle->CurrentPerk();
    toggle->SetActive(!!perk.PerkData());
    if (perk.PerkData()) SetToggle(*toggle, perk);
  }
}

void UIFacilityBase::Select(const UIFacilityToggle& selected) {
  // SetSilently() behind SetOn() keeps this from coming back through OnChangeToggle().
  for (UIFacilityToggle* toggle : Toggles()) toggle->SetOn(toggle == &selected);
}

void UIFacilityBase::Deselect() {
  for (UIFacilityToggle* toggle : Toggles()) toggle->SetOn(false);
}

}  // namespace game
