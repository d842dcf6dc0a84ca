/*
 * Compares a price with what the player owns, and hands price, question and action to the
 * confirmation popup. Both confirm functions end in ConfirmSpendSaying(); if the popup does not
 * open, `pay` is dropped without running.
 */
#include "ui/kit/Spend.h"

#include <utility>

#include "player/ClientDataManager.h"
#include "shell/StringBagStorage.h"
#include "ui/UIManager.h"
#include "ui/widgets/UIBuyCurrencyConfirmPopup.h"

namespace game {

// Item 0 means free, so no item count is looked up.
bool CanPay(Cost cost) { return cost.ItemID == 0 || Player().GetItemCount(cost.ItemID) >= cost.Amount; }

void ConfirmSpend(std::string_view questionKey, Cost cost, std::function<void()> pay, std::string_view titleKey) {
  ConfirmSpendSaying(Texts().GetString(questionKey), cost, std::move(pay), titleKey);
}

void ConfirmSpendSaying(const std::string& question, Cost cost, std::function<void()> pay, std::string_view titleKey) {
  if (const auto popup = Ui().Open<UIBuyCurrencyConfirmPopup>()) {
    popup->SetInfo(Texts().GetString(titleKey), question, cost.ItemID, cost.Amount, std::move(pay));
  }
}

}  // namespace game
