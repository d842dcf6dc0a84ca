#pragma once

#include "features/content/facilities/FacilityRules.h"
#include "ui/TutorialHooks.h"
#include "ui/kit/Kit.h"

namespace game {

// The button that leads to the farm, the industry or the research. It is grey while its gate is closed.
class UIFacilityItem : public Component, public TutorialFacility {
 public:
  void Read(Attributes& in) override { in("facility", m_facilityItemIndex); }
  void Bind(Binder& b) override;
  void SetInfo();
  Task StartUnlockFacilityTutorial() override;

 private:
  FacilityType Type() const { return static_cast<FacilityType>(m_facilityItemIndex); }
  void ShowLocked(bool isLocked);
  void OnClickItem();

  int m_facilityItemIndex = 0;  // the number of its FacilityType
  Weak<Node> m_uiGrayScaleGroup;
  Weak<Image> m_image;
  Weak<Label> m_textName;
  Weak<Label> m_textDescription;
  Weak<Label> m_textLevel;
  Weak<Node> m_levelupNotice;
};

}  // namespace game
