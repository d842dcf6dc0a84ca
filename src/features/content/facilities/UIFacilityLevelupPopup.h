#pragma once

#include "features/content/facilities/FacilityRules.h"
#include "ui/kit/Kit.h"
#include "ui/kit/UIClickingPopup.h"

namespace game {

class UINeedCurrencyBar;

// Asks whether to build a facility or to raise it by one level.
class UIFacilityLevelupPopup : public Popup<UIType::kFacilityLevelup, UIClickingPopup> {
 public:
  void Bind(Binder& b) override;
  // Takes the row of the facility's current level.
  void SetInfo(Row<FacilityLevelData> row);

 private:
  void OnClickLevelUp();

  Weak<Label> m_textTitle;
  Weak<Image> m_image;
  Weak<Label> m_textMessage1;
  Weak<Label> m_textMessage2;
  Weak<Node> m_levelUpGo;
  Weak<Label> m_textCurrentLevel;
  Weak<Label> m_textNextLevel;
  Weak<UINeedCurrencyBar> m_uiNeedCurrencyBar;
  Weak<Label> m_textButton;
  Row<FacilityLevelData> m_facilityLevelData;
};

}  // namespace game
