#pragma once

#include "features/content/facilities/FacilityRules.h"
#include "ui/kit/Kit.h"

namespace game {

class UINeedCurrencyBar;
class UIStatusView;

// Asks whether to raise a research perk, and shows its buffs now and at the next level. The perk must be below its cap.
class UIFacilityResearchPerkLevelupPopup : public Popup<UIType::kFacilityResearchPerkLevelup> {
 public:
  void Bind(Binder& b) override;
  void SetInfo(const Perk& perk);

 private:
  void OnClickLevelUp();

  Weak<Label> m_textSubTitle;
  Weak<Label> m_textContentTitle;
  Weak<Label> m_textLevel;
  Weak<Label> m_textNextLevel;
  Weak<UIStatusView> m_uIStatusView;
  Weak<UINeedCurrencyBar> m_uiNeedCurrencyBar;
  Perk m_perk;
};

}  // namespace game
