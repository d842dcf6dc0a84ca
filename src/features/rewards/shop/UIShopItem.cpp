/*
 * Shows one slot of the shop and reacts to its buttons. SetInfo keeps the slot and draws its
 * goods, price and sold-out state; both click handlers read that same slot again, so SetInfo has
 * to come before a tap.
 */
#include "features/rewards/shop/UIShopItem.h"

#include "core/Numbers.h"
#include "features/rewards/shop/ShopGoods.h"
#include "features/rewards/shop/UIBuyItemPopup.h"
#include "features/rewards/shop/UIShopPrice.h"
#include "gamedata/ShopRules.h"

namespace game {
namespace {

const RegisterClass<UIShopItem> kClass;

}  // namespace

void UIShopItem::Bind(Binder& b) {
  b("m_goods", m_goods)("m_price", m_price)("m_soldOutGo", m_soldOutGo);
  b("m_button", m_button)("m_buttonInfo", m_buttonInfo);
  b.On("OnClick", &UIShopItem::OnClick).On("OnClickInfo", &UIShopItem::OnClickInfo);
}

void UIShopItem::SetInfo(Ref<protocol::ShopSlotInfo> slot) {
  m_shopSlotInfo = std::move(slot);
  const auto goods = GoodsOf(*m_shopSlotInfo);
  ShowGoods(*m_goods, goods);
  const Cost price = PriceOf(*m_shopSlotInfo);
  m_price->SetInfo(price, ToFormatString(price.Amount));

  // One purchase is enough to sell the slot out: a BuyCount of 1 already shows the mark and
  // disables both buttons.
  const bool isSoldOut = m_shopSlotInfo->BuyCount != 0;
  m_soldOutGo->SetActive(isSoldOut);
  m_button->SetEnabled(!isSoldOut);
  m_buttonInfo->SetEnabled(!isSoldOut);
  // Goods may be empty or hold no item; either way there is nothing to look up, and the button is
  // hidden.
  m_buttonInfo->SetActive(goods && goods->Item);
}

void UIShopItem::OnClick() {
  if (!CanPay(PriceOf(*m_shopSlotInfo))) return Refuse("mn_nom_shop_09");
  Accept();
  Ui().Open<UIBuyItemPopup>()->SetInfo(m_shopSlotInfo);
}

void UIShopItem::OnClickInfo() { OpenGoodsInfo(GoodsOf(*m_shopSlotInfo)); }

}  // namespace game
