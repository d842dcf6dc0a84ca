#pragma once

#include "protocol/growth/Shop.h"
#include "ui/kit/Kit.h"

namespace game {

class UIRewardItem;
class UIShopPrice;

// One slot of the item shop: its goods and their price, or the mark that it is sold out.
class UIShopItem : public Component {
 public:
  void Bind(Binder& b) override;
  void SetInfo(Ref<protocol::ShopSlotInfo> slot);
  void OnClick();
  void OnClickInfo();

 private:
  Weak<UIRewardItem> m_goods;
  Weak<UIShopPrice> m_price;
  Weak<Button> m_button;
  Weak<Button> m_buttonInfo;
  Weak<Node> m_soldOutGo;
  Ref<protocol::ShopSlotInfo> m_shopSlotInfo;
};

}  // namespace game
