#pragma once

#include "features/campaign/home/UIAutoBattleBuyCheckPopupInPopup.h"
#include "protocol/core/Records.h"
#include "ui/kit/Kit.h"
#include "ui/kit/UIClickingPopup.h"

namespace game {

// Hands out some hours of idle rewards at once, a few times a day. The first use of a day is free, the second may be
// paid with an advert, and the others have a price.
class UIFastAutoBattleConfirmPopup : public Popup<UIType::kFastAutoBattleConfirm, UIClickingPopup> {
 public:
  void Bind(Binder& b) override;
  // A use that an advert pays counts as free.
  void OnBuyQuickAutoBattle(bool isFree);

 private:
  void OpenInit() override { ShowUses(); }
  void ShowUses();
  void ShowButton(int used, int left);
  void OnClickGetItemFree();
  void OnADClick();
  void OnClickGetItemBuyGold();

  Weak<UIAutoBattleBuyCheckPopupInPopup> m_uiAutoBattleBuyCheckPopupInPopup;
  Weak<Label> m_textRemainCount;
  Weak<Label> m_textRemainTime;
  Weak<Label> m_textCurrencyValue;
  Weak<Label> m_textDescription;
  Weak<Image> m_currencyImage;
  Weak<Node> m_freeButtonGo;
  Weak<Node> m_goldButtonGo;
  Weak<Node> m_adButtonGo;
  Weak<Node> m_disableButtonGo;
  Row<AutoBattleQuickPriceData> m_autoBattleQuickPriceData;  // empty unless the paid button is shown
  TaskHandle m_countdown;
};

}  // namespace game
