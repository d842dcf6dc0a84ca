/*
 * Decides whether a character shop's badge shows. The constructor adds a condition to the base
 * class, which asks it on each UpdateAllNotices(); SetInfo() only stores what it reads, so the
 * badge changes at the next update.
 */
#include "ui/widgets/UINoticeGachaTen.h"

#include "gamedata/Data.h"
#include "gamedata/ShopRules.h"
#include "player/ClientDataManager.h"

namespace game {
namespace {

const RegisterClass<UINoticeGachaTen> kClass;

bool CanPayTen(int currency, int price) {
  // The price is for one draw, hence the multiplication. A shop without this currency has
  // ItemID::None here and must not count as payable.
  return currency != ItemID::None && currency != ItemID::Cash && Player().GetItemCount(currency) >= price * kTenDraws;
}

bool HasAdvertDraw(const CharacterShopData& shop) {
  return (shop.ID == CharacterShopType::kNormal && Player().IsAdViewable(protocol::ADType::NormalGacha)) ||
         (shop.PickupCharacterID != 0 && Player().IsAdViewable(protocol::ADType::LimitedGacha));
}

}  // namespace

UINoticeGachaTen::UINoticeGachaTen() {
  // Before SetInfo(), or when the shop is not found, the row is empty and the condition is false.
  AddNotice([this] { return m_characterShopData && HasDrawWaiting(*m_characterShopData, m_checkAD); });
}

void UINoticeGachaTen::SetInfo(int characterShopID, bool checkAD) {
  m_characterShopData = Data().CharacterShopDataStorage()->GetCharacterShopData(characterShopID);
  m_checkAD = checkAD;
}

bool UINoticeGachaTen::HasDrawWaiting(const CharacterShopData& shop, bool checkAD) {
  return CanPayTen(shop.SubCurrencyID, shop.SubCurrencyCount) || CanPayTen(shop.CurrencyID, shop.CurrencyCount) ||
         (checkAD && HasAdvertDraw(shop));
}

}  // namespace game
