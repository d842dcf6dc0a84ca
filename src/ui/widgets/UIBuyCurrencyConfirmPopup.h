#pragma once

#include <functional>
#include <string>

#include "ui/kit/Kit.h"
#include "ui/kit/UIClickingPopup.h"

namespace game {

class UINeedCurrencySingle;

// Asks the player to confirm a price. Screens open it with ConfirmSpend() (ui/kit/Spend.h).
class UIBuyCurrencyConfirmPopup : public Popup<UIType::kBuyCurrencyConfirm, UIClickingPopup> {
 public:
  void Bind(Binder& b) override;

  void SetInfo(const std::string& title, const std::string& message, int itemID, int needCurrency,
               std::function<void()> confirmAction);
  void OnClickConfirm();

 private:
  Weak<Label> m_textTitle;
  Weak<Label> m_textMessage;
  Weak<UINeedCurrencySingle> m_cost;
  std::function<void()> m_confirmAction;
};

}  // namespace game
