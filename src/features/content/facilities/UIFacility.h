#pragma once

#include "features/content/facilities/FacilityRules.h"
#include "ui/kit/Kit.h"

namespace game {

class UICurrency;
class UIFacilityBase;
class UIFacilityPanel;
class UIFacilityToggle;
class UIFacilityUpgrade;
class UINeedCurrencyBar;

// Shows one facility with its level-up button. Below it, the main facility has the buttons of the three others, and
// each of those has its perks.
class UIFacility : public Screen<UIType::kFacility> {
 public:
  void Bind(Binder& b) override;
  void Initialize() override;
  // Returns from a perk panel to the main facility. Only from there does it close the screen.
  void Close() override;

  // Shows this facility as it is now. Its selected perk stays selected.
  void OnPanel(FacilityType type);
  // Selects a perk of the facility shown and opens the detail panel for it.
  void OnPerkPanel(UIFacilityToggle& toggle);
  void DisablePerkPanel();

  // These play the level-up effect over the facility's picture and over the selected perk. OnPanel() ends both.
  void SetActiveLeveupEffect();
  void ShowLevelupToggleEffect();

  void OnClickFacilityLevelUp();

 protected:
  void OnOpen() override;

 private:
  void ShowLevel();
  void ShowSelectedPerk();
  UIFacilityBase& PerkPanel() const;

  Weak<UICurrency> m_currency;
  Weak<Image> m_panelImage;
  Weak<Node> m_levelupEffectGo;
  Weak<Label> m_textName;
  Weak<Label> m_textLevel;
  Weak<Label> m_textButtonMainUpgrade;
  Weak<Node> m_fullGo;
  Weak<Label> m_textBottomDescription;
  Weak<UINeedCurrencyBar> m_uINeedCurrencyBar;
  Weak<Node> m_levelupNotice;
  Weak<UIFacilityPanel> m_uiFacilityPanel;
  List<Weak<UIFacilityBase>> m_facilityPanels;  // farm, industry, research
  Weak<UIFacilityUpgrade> m_uiFacilityUpgrade;
  FacilityType m_type = FacilityType::Facility;
  Weak<UIFacilityToggle> m_selectedToggle;
};

}  // namespace game
