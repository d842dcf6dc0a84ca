#pragma once

#include "ui/kit/Kit.h"

namespace game {

// One cost: the item's picture, what is held and what is needed.
class UINeedCurrencySingle : public Component {
 public:
  void Bind(Binder& b) override;
  void SetInfo(int itemID, int needValue);

  int ItemID = 0;
  int NeedCurrency = 0;
  bool IsAble = false;  // it can be paid

 private:
  Weak<Image> m_imageCurrency;
  Weak<Label> m_textNeedCurrency;
};

}  // namespace game
