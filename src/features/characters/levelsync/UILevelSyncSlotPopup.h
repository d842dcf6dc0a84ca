#pragma once

#include "ui/kit/Kit.h"

namespace game {

class UINeedCurrencySingle;

// Unlocks the centre's next slot: for sync cards if the player has enough of them, else for cash.
class UILevelSyncSlotPopup : public Popup<UIType::kLevelSyncSlot> {
 public:
  // The price of a slot after `count` others that were paid for in the same way.
  static int GetSyncCurrency(int count, bool isCash);
  static bool HasCardsForNextSlot();

  void Bind(Binder& b) override;
  void SetInfo(int slotNum);

 private:
  void OnClickExpend();

  Weak<UINeedCurrencySingle> m_needCurrency;
  Weak<Label> m_textDesc;
  int m_slotNum = 0;
};

}  // namespace game
