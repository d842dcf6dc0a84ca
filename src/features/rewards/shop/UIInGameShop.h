#pragma once

#include <functional>

#include "protocol/growth/Shop.h"
#include "ui/kit/Kit.h"
#include "ui/routes/ShopRoutes.h"

namespace game {

class UICurrency;
class UIShopItem;

// The item shop: five shops on tabs, in two groups. Open it with ItemShopRoute.
class UIInGameShop : public Screen<UIType::kInGameShop> {
 public:
  enum class IngameShopToggleType { kItem, kCharacter, kInstance, kGlobalArena, kGuild };
  using GroupToggle = ItemShopRoute::Group;

  void Bind(Binder& b) override;
  void Initialize() override;
  void Close() override;

  void OnClickGroupToggle(GroupToggle group);
  void OnClickToggle(IngameShopToggleType tab);
  void OnClickRefresh();
  // Buys a slot of the shop that is shown; the buy popup calls it.
  void OnBuyItem(const Ref<protocol::ShopSlotInfo>& slot, std::function<void()> onSuccess);

 private:
  void ShowGroup(const ItemShopRoute& route) { OnClickGroupToggle(route.Shows); }
  void ShowShop();
  void ShowSlots();
  void ShowSaleSlot(const Ref<protocol::ShopSlotInfo>& slot);

  List<Weak<Node>> m_rooms;  // by group, like m_onGroupToggles
  List<Weak<Node>> m_onGroupToggles;
  List<Weak<Node>> m_toggles;  // by tab, like m_onToggles
  List<Weak<Node>> m_onToggles;
  Weak<UICurrency> m_currency;
  Weak<Label> m_textTitle;
  Weak<Node> m_saleGo;
  Weak<UIShopItem> m_saleItem;
  Weak<Label> m_textSale;
  Weak<Label> m_textSaleName;
  Weak<Node> m_refreshGo;
  Weak<Label> m_textRemainTime;
  Weak<Node> m_emptyGo;
  Weak<Node> m_content;
  Blueprint<UIShopItem> m_itemTemplate;

  IngameShopToggleType m_tab = IngameShopToggleType::kItem;
  Ref<protocol::ShopInfo> m_shopInfo;  // empty when the server has not sent the tab's shop
  TaskHandle m_countdown;
};

}  // namespace game
