/*
 * Names each toggle after a job, since the type number of a research perk is a job number.
 */
#include "features/content/facilities/UIFacilityResearch.h"

#include "features/content/facilities/UIFacilityToggle.h"

namespace game {
namespace {

const RegisterClass<UIFacilityResearch> kClass;

}  // namespace

void UIFacilityResearch::SetToggle(UIFacilityToggle& toggle, const Perk& perk) {
  toggle.SetInfo(perk, Texts().GetJobString(perk.Type));
}

}  // namespace game
