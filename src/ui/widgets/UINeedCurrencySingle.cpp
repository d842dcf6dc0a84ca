/*
 * Shows one cost as picture and text, and keeps the item, the amount and whether it can be paid as
 * public fields for the screen.
 */
#include "ui/widgets/UINeedCurrencySingle.h"

#include "shell/SpriteManager.h"
#include "ui/widgets/UICurrency.h"

namespace game {
namespace {

const RegisterClass<UINeedCurrencySingle> kClass;

}  // namespace

void UINeedCurrencySingle::Bind(Binder& b) {
  b("m_imageCurrency", m_imageCurrency)("m_textNeedCurrency", m_textNeedCurrency);
}

void UINeedCurrencySingle::SetInfo(int itemID, int needValue) {
  ItemID = itemID;
  NeedCurrency = needValue;
  m_imageCurrency->SetPicture(Sprites().GetItemSmallSprite(itemID));
  // One call yields both the text and IsEnough, so the label and IsAble cannot disagree.
  const CostText cost = UICurrency::GetCurrencyString(itemID, needValue);
  IsAble = cost.IsEnough;
  m_textNeedCurrency->SetText(cost.Text);
}

}  // namespace game
