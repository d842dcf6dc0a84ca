/*
 * Shows an offer with its price and buys it on confirmation. SetInfo and ShowTicket are the two
 * ways in: each fills the popup through ShowOffer and stores in m_buy how to pay. OnClickBuyItem
 * then needs no knowledge of which one it was.
 */
#include "features/rewards/shop/UIBuyItemPopup.h"

#include "features/rewards/shop/ShopGoods.h"
#include "features/rewards/shop/UIInGameShop.h"
#include "gamedata/ShopRules.h"
#include "model/ItemFactory.h"
#include "shell/SpriteManager.h"
#include "ui/widgets/UINeedCurrencySingle.h"

namespace game {
namespace {

const RegisterClass<UIBuyItemPopup> kClass;

}  // namespace

void UIBuyItemPopup::Bind(Binder& b) {
  b("m_icon", m_icon)("m_textName", m_textName)("m_cost", m_cost);
  b.On("OnClickBuyItem", &UIBuyItemPopup::OnClickBuyItem).On("OnClickItemIcon", &UIBuyItemPopup::OnClickItemIcon);
}

void UIBuyItemPopup::Initialize() { Ui().Answer<BuyTicketRoute>(*this, &UIBuyItemPopup::ShowTicket); }

void UIBuyItemPopup::SetInfo(const Ref<protocol::ShopSlotInfo>& slot) {
  ShowOffer(GoodsOf(*slot), PriceOf(*slot));
  // The shop sends the request, and the popup closes only when the shop reports success.
  m_buy = [this, slot] { Ui().Get<UIInGameShop>()->OnBuyItem(slot, Alive(this, [this] { Close(); })); };
}

void UIBuyItemPopup::ShowTicket(const BuyTicketRoute& route) {
  ShowOffer(MakeRef<UIRewardItemData>(ItemFactory::Create(route.Ticket)), {ItemID::Cash, route.Price});
  // The route is captured by value, as the reference may no longer hold when the player taps.
  m_buy = [this, route] {
    route.Buy(Alive(this, [this, route] {
      // The opener's follow-up runs first, and its result decides whether the popup closes here.
      if (RunBeforeClose(route.Then)) Close();
    }));
  };
}

void UIBuyItemPopup::ShowOffer(Ref<UIRewardItemData> goods, Cost price) {
  m_goods = std::move(goods);
  ShowGoods(*m_icon, m_goods);
  m_textName->SetText(NameOfGoods(m_goods));
  // Reading Item is allowed because IsEquipmentGoods is true only for goods that have one.
  m_textName->SetTint(IsEquipmentGoods(m_goods) ? SpriteManager::GetGradeTextColor(m_goods->Item->ItemGrade())
                                                : Color{255, 255, 255, 255});
  m_cost->SetInfo(price.ItemID, price.Amount);
}

void UIBuyItemPopup::OnClickBuyItem() {
  // Without enough currency no request is sent, and the popup stays open.
  if (!m_cost->IsAble) return Refuse("mn_nom_shop_09");
  Accept();
  const auto buy = m_buy;  // a copy, because the opener may open this popup anew meanwhile
  buy();
}

void UIBuyItemPopup::OnClickItemIcon() { OpenGoodsInfo(m_goods); }

}  // namespace game
