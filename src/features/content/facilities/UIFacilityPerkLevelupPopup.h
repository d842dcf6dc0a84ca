#pragma once

#include "features/content/facilities/FacilityRules.h"
#include "ui/kit/Kit.h"
#include "ui/kit/UIClickingPopup.h"

namespace game {

class UINeedCurrencyBar;

// One level of a perk in the popup below, which shows two of them.
class UIFacilityPerkLevel : public Component {
 public:
  void Bind(Binder& b) override;
  void SetInfo(const Perk& perk, int levelPrefixSize);

 private:
  Weak<Image> m_perkImage;
  Weak<Label> m_textLevel;
  Weak<Image> m_imageAddReward;
  Weak<Label> m_textAddValue;
};

// Asks whether to raise a perk of the farm or the industry. The perk must be below its cap.
class UIFacilityPerkLevelupPopup : public Popup<UIType::kFacilityPerkLevelup, UIClickingPopup> {
 public:
  void Bind(Binder& b) override;
  void SetInfo(const Perk& perk);

 private:
  void OnClickLevelUp();

  Weak<Label> m_textSubTitle;
  Weak<Label> m_textDescription;
  Weak<UIFacilityPerkLevel> m_current;
  Weak<UIFacilityPerkLevel> m_next;
  Weak<UINeedCurrencyBar> m_uINeedCurrencyBar;
  Perk m_perk;
};

}  // namespace game
