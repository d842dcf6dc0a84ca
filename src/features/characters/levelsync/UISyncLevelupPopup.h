#pragma once

#include "ui/kit/Kit.h"

namespace game {

class UINeedCurrencyBar;

// Confirms the point that completes a level of the resonance, and shows the level and the power that it brings.
class UISyncLevelupPopup : public Popup<UIType::kSyncLevelup> {
 public:
  void Bind(Binder& b) override;

 protected:
  void OpenInit() override;

 private:
  void OnClickOk();

  Weak<UINeedCurrencyBar> m_costBar;
  Weak<Label> m_textCurrentLevel;
  Weak<Label> m_textNextLevel;
  Weak<Label> m_textCurrentPower;
  Weak<Label> m_textNextPower;
};

}  // namespace game
