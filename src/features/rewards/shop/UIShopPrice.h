#pragma once

#include <string_view>

#include "ui/kit/Kit.h"

namespace game {

// A price in either shop: the currency's picture and the amount, which is red when the player has too little.
class UIShopPrice : public Component {
 public:
  static constexpr Color DisableColor{255, 80, 46, 255};

  void Bind(Binder& b) override;
  void SetInfo(Cost cost);  // with all digits of the amount
  void SetInfo(Cost cost, std::string_view amountText);

 private:
  Weak<Image> m_imageCurrency;
  Weak<Label> m_textAmount;
};

}  // namespace game
