#pragma once

#include "gamedata/tables/AutoBattleQuickPriceData.h"
#include "ui/UIPopupInPopup.h"
#include "ui/kit/Kit.h"
#include "ui/widgets/UINeedCurrencySingle.h"

namespace game {

// Asks whether to pay for a quick reward. The player can switch the question off until the next midnight.
class UIAutoBattleBuyCheckPopupInPopup : public UIPopupInPopup {
 public:
  void Bind(Binder& b) override;
  static bool IsQuestionWanted();
  void SetInfo(const AutoBattleQuickPriceData& price);

 private:
  void OnClickOk();
  void OnChangeToggle() { PlaySound(SoundType::sfx_UI_toggle_onoff); }

  Weak<Label> m_textMessage;
  Weak<UINeedCurrencySingle> m_cost;
  Weak<Toggle> m_toggleCheck;
};

}  // namespace game
