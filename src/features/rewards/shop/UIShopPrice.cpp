/*
 * Draws a cost as a currency picture and an amount, tinted by whether the player can pay. The
 * shorter SetInfo formats the amount itself and leaves the rest to the other.
 */
#include "features/rewards/shop/UIShopPrice.h"

#include "core/Format.h"
#include "shell/SpriteManager.h"

namespace game {
namespace {

const RegisterClass<UIShopPrice> kClass;

constexpr Color kWhite{255, 255, 255, 255};

}  // namespace

void UIShopPrice::Bind(Binder& b) { b("m_imageCurrency", m_imageCurrency)("m_textAmount", m_textAmount); }

void UIShopPrice::SetInfo(Cost cost) { SetInfo(cost, Format("{0:N0}", cost.Amount)); }

void UIShopPrice::SetInfo(Cost cost, std::string_view amountText) {
  m_imageCurrency->SetPicture(Sprites().GetItemSmallSprite(cost.ItemID));
  m_textAmount->SetText(amountText);
  // White is set again explicitly, because the label keeps the tint of an earlier cost.
  m_textAmount->SetTint(CanPay(cost) ? kWhite : DisableColor);
}

}  // namespace game
