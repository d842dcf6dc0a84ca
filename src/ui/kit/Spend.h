#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "gamedata/Cost.h"

namespace game {

bool CanPay(Cost cost);

// Opens the popup that shows a price and asks whether to pay it. `pay` runs when the player confirms and has enough; it
// should send the request. Nothing is deducted here.
//   ConfirmSpend("mn_dispatch_popup_10", {ItemID::Cash, price}, [this] { Api()...(Alive(this, [this] { Fill(); })); });
void ConfirmSpend(std::string_view questionKey, Cost cost, std::function<void()> pay,
                  std::string_view titleKey = "common_ui_title_01");
// Like ConfirmSpend(), but takes the question as a text instead of a key.
void ConfirmSpendSaying(const std::string& question, Cost cost, std::function<void()> pay,
                        std::string_view titleKey = "common_ui_title_01");

}  // namespace game
