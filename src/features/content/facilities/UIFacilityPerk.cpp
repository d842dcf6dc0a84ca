/*
 * Fills one row of the farm's list with a group's title and one toggle for each of its perk types.
 */
#include "features/content/facilities/UIFacilityPerk.h"

#include "core/Format.h"
#include "features/content/facilities/UIFacilityToggle.h"

namespace game {
namespace {

const RegisterClass<UIFacilityPerk> kClass;

}  // namespace

void UIFacilityPerk::Bind(Binder& b) {
  b("m_textTitle", m_textTitle)("m_toggleParent", m_toggleParent)("m_toggleTemplate", m_toggleTemplate);
}

void UIFacilityPerk::Initialize(const FarmPerkGroup& group) {
  // D2 pads the number to two digits, so group 3 reads the key ending in 03.
  m_textTitle->SetText(Texts().GetString(Format("mn_facility_farm_category_{0:D2}", group.GroupID)));
  ShowRows(*m_toggleParent, m_toggleTemplate, group.PerkTypes, [](UIFacilityToggle& toggle, int perkType) {
    // This must be set before the panel's SetInfo(), which finds the perk through it.
    toggle.PerkType = perkType;
    toggle.GetNode().Rename(Format("Farm{0}", perkType));  // by which lessons and tests find it
  });
}

}  // namespace game
