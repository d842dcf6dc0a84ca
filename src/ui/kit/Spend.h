#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace game {

struct Cost {
  int ItemID = 0;  // 0: it is free
  int Amount = 0;
};

bool CanPay(Cost cost);

// Asks before something is paid, with the price against what the player holds. `pay` runs when the player wants to and
// can; it sends the request. What shows amounts follows the player's goods by itself.
//   ConfirmSpend("mn_dispatch_popup_10", {ItemID::Cash, price}, [this] { Api()...(Alive(this, [this] { Fill(); })); });
void ConfirmSpend(std::string_view questionKey, Cost cost, std::function<void()> pay,
                  std::string_view titleKey = "common_ui_title_01");
// The same with a finished question.
void ConfirmSpendSaying(const std::string& question, Cost cost, std::function<void()> pay,
                        std::string_view titleKey = "common_ui_title_01");

}  // namespace game
