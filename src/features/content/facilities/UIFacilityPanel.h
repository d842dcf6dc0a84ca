#pragma once

#include "features/content/facilities/UIFacilityItem.h"
#include "ui/kit/Kit.h"

namespace game {

// The panel of the main facility: the buttons of the farm, the industry and the research.
class UIFacilityPanel : public Component {
 public:
  void Bind(Binder& b) override { b("m_uIFacilityItems", m_uIFacilityItems, 3); }
  void SetInfo();

 private:
  List<Weak<UIFacilityItem>> m_uIFacilityItems;
};

}  // namespace game
