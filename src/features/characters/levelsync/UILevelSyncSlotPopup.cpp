/*
 * Offers the next slot at a price in sync cards or in cash and sends the purchase. SetInfo picks
 * the currency, and the currency widget then keeps it together with whether the player can afford
 * it, which the button reads later. The notice and the grid's badge use the same test for cards.
 */
#include "features/characters/levelsync/UILevelSyncSlotPopup.h"

#include "features/characters/levelsync/UILevelSync.h"
#include "gamedata/LevelSyncRules.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "ui/widgets/UICurrency.h"
#include "ui/widgets/UINeedCurrencySingle.h"
#include "ui/widgets/UINoticeBase.h"

namespace game {
namespace {

const RegisterClass<UILevelSyncSlotPopup> kClass;

// Only cards raise the notice, and only once training is unlocked; being able to pay in cash does
// not count.
const RegisterNotice kNotice("LevelSync", [] {
  return !IsLocked(ContentLimitDataType::kTraining) && UILevelSyncSlotPopup::HasCardsForNextSlot();
});

// Each way of paying has its own count. After three slots for cards and one for cash, the card
// price is that for 3 and the cash price that for 1.
int CardPrice() { return UILevelSyncSlotPopup::GetSyncCurrency(Player().SyncCenterCardUnlcokCount, false); }

}  // namespace

int UILevelSyncSlotPopup::GetSyncCurrency(int count, bool isCash) {
  return SyncSlotPrice(Player().GameConstants(), count, isCash);
}

bool UILevelSyncSlotPopup::HasCardsForNextSlot() { return CanPay({ItemID::SyncCard, CardPrice()}); }

void UILevelSyncSlotPopup::Bind(Binder& b) {
  b("m_needCurrency", m_needCurrency)("m_textDesc", m_textDesc);
  b.On("OnClickExpend", &UILevelSyncSlotPopup::OnClickExpend);
}

void UILevelSyncSlotPopup::SetInfo(int slotNum) {
  m_slotNum = slotNum;
  if (HasCardsForNextSlot()) {
    m_needCurrency->SetInfo(ItemID::SyncCard, CardPrice());
    m_textDesc->SetText(Texts().GetString("ui_synccenter_slot_open_card"));
    return;
  }
  m_needCurrency->SetInfo(ItemID::Cash, GetSyncCurrency(Player().SyncCenterCashUnlockCount, true));
  // The text still names the price in cards, so the player sees what the slot would cost without
  // cash.
  const CostText cards = UICurrency::GetCurrencyString(ItemID::SyncCard, CardPrice());
  m_textDesc->SetText(Texts().GetString("ui_synccenter_slot_open_diamond", cards.Text));
}

void UILevelSyncSlotPopup::OnClickExpend() {
  if (!m_needCurrency->IsAble) return Refuse("mn_nom_shop_09");
  Accept();
  // The currency comes from the price on show and is not chosen again, so the player pays in what
  // the popup offered.
  Api().SendUnlockSyncSlot(m_slotNum, m_needCurrency->ItemID == ItemID::Cash, Alive(this, [this] {
                             Ui().Get<UILevelSync>()->UpdateSlotDatas();
                             Close();
                           }));
}

}  // namespace game
