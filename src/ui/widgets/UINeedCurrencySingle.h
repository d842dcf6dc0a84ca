#pragma once

#include "engine/Component.h"
#include "engine/controls/Image.h"
#include "engine/controls/Label.h"

namespace game {

// One cost: the item's picture, what is held and what is needed.
class UINeedCurrencySingle : public engine::Component {
 public:
  void Bind(engine::Binder& b) override;
  void SetInfo(int itemID, int needValue);

  int ItemID = 0;
  int NeedCurrency = 0;
  bool IsAble = false;  // it can be paid

 private:
  engine::Weak<engine::Image> m_imageCurrency;
  engine::Weak<engine::Label> m_textNeedCurrency;
};

}  // namespace game
