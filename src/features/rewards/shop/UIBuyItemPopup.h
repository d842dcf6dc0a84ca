#pragma once

#include <functional>

#include "protocol/growth/Shop.h"
#include "ui/kit/Kit.h"
#include "ui/routes/ShopRoutes.h"

namespace game {

class UINeedCurrencySingle;
class UIRewardItem;
struct UIRewardItemData;

// Asks whether to buy a slot of the item shop, or a ticket for another screen (BuyTicketRoute).
class UIBuyItemPopup : public Popup<UIType::kBuyItem> {
 public:
  void Bind(Binder& b) override;
  void Initialize() override;

  void SetInfo(const Ref<protocol::ShopSlotInfo>& slot);
  void OnClickBuyItem();
  void OnClickItemIcon();

 private:
  void ShowTicket(const BuyTicketRoute& route);
  void ShowOffer(Ref<UIRewardItemData> goods, Cost price);

  Weak<UIRewardItem> m_icon;
  Weak<Label> m_textName;
  Weak<UINeedCurrencySingle> m_cost;
  Ref<UIRewardItemData> m_goods;
  // Sends the request. It follows from how the popup was opened, since a slot may sell a ticket too.
  std::function<void()> m_buy;
};

}  // namespace game
