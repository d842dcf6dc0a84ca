/*
 * Names each toggle by its perk's title; PerkData() can be read because the base class skips perks
 * without it.
 */
#include "features/content/facilities/UIFacilityIndustry.h"

#include "features/content/facilities/UIFacilityToggle.h"

namespace game {
namespace {

const RegisterClass<UIFacilityIndustry> kClass;

}  // namespace

void UIFacilityIndustry::SetToggle(UIFacilityToggle& toggle, const Perk& perk) {
  toggle.SetInfo(perk, Texts().GetString(perk.PerkData()->PerkTitle));
}

}  // namespace game
