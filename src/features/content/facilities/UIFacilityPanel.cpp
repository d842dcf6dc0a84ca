/*
 * Refreshes the buttons of the main facility by passing SetInfo() on to each.
 */
#include "features/content/facilities/UIFacilityPanel.h"

namespace game {
namespace {

const RegisterClass<UIFacilityPanel> kClass;

}  // namespace

void UIFacilityPanel::SetInfo() {
  for (const auto& item : m_uIFacilityItems) item->SetInfo();
}

}  // namespace game
