/*
 * Draws one cell of the centre's grid and answers its taps. Setup works out a state from the entry
 * and the server's time, and that state then decides what the cell shows, whether it carries a
 * badge and which popup a tap opens. A waiting slot also runs a countdown that turns the cell into
 * a free one when it ends.
 */
#include "features/characters/levelsync/UILevelSyncItem.h"

#include "core/TimeUtility.h"
#include "features/characters/levelsync/UILevelSync.h"
#include "features/characters/levelsync/UILevelSyncInfoPopup.h"
#include "features/characters/levelsync/UILevelSyncSelectPopup.h"
#include "features/characters/levelsync/UILevelSyncSlotPopup.h"
#include "gamedata/tables/GameConstantsData.h"
#include "net/api/HalvenorNetworkManager.h"
#include "player/ClientDataManager.h"
#include "ui/widgets/UICharacterItem.h"
#include "ui/widgets/UIRemainTimeText.h"

namespace game {
namespace {

const RegisterClass<UILevelSyncItem> kClass;

using SlotState = UILevelSyncItem::SlotState;

SlotState StateOf(const UILevelSyncData& entry) {
  // Comes first, because a placeholder has no slot info either and would otherwise pass for the
  // next slot to unlock.
  if (entry.IsDummy) return SlotState::kDisableLock;
  if (!entry.SyncCenterSlotInfo) return SlotState::kEnableLock;
  if (entry.UICharacterItemData) return SlotState::kActiverCharacter;
  // The server may keep a hero there whom this client does not know.
  if (!entry.SyncCenterSlotInfo->CharacterUID.IsEmpty()) return SlotState::kDisableLock;
  // The slot is free from the very moment of DelayTime on; one second earlier it still waits.
  return TimeUtility::ServerBaseUtcNow() >= entry.SyncCenterSlotInfo->DelayTime ? SlotState::kPlus : SlotState::kWait;
}

// It holds the entry and not the cell, since the list may give the cell to another entry meanwhile.
void RemoveDelay(const Ref<UILevelSyncData>& entry) {
  if (StateOf(*entry) != SlotState::kWait) return;  // the time has run out while the player was asked
  // Once the delay is gone, the centre redraws the slot by its number, whichever cell shows it by
  // then.
  Api().SendSlotDelayRemove(entry->SlotNum,
                            [entry] { Ui().Get<UILevelSync>()->UpdateSelectedSyncCharacter(entry->SlotNum); });
}

void AskToRemoveDelay(const Ref<UILevelSyncData>& entry) {
  const int price = Player().GameConstants().SyncCenterSlotCooldownInitPrice;
  ConfirmSpendSaying(
      Texts().GetString("ui_synccenter_slot_init", price), {ItemID::Cash, price}, [entry] { RemoveDelay(entry); },
      "ui_main_13");
}

}  // namespace

void UILevelSyncItem::Bind(Binder& b) {
  // The count is 4, the value of the last state, so there are nodes for the states 0 to 3.
  b("m_slotGos", m_slotGos, static_cast<int>(SlotState::kActiverCharacter));
  b("m_icon", m_icon)("m_textRemainTime", m_textRemainTime)("m_badgeGo", m_badgeGo);
  b.On("OnClickItem", &UILevelSyncItem::OnClickItem);
}

void UILevelSyncItem::Setup(const Ref<UILevelSyncData>& data) {
  m_data = data;
  // The cell may have shown another waiting entry before. Its countdown must stop, or its end
  // would turn this cell into a free slot.
  m_countdown.Stop();
  SetSlotState(StateOf(*data));
  if (m_state == SlotState::kActiverCharacter) m_icon->Setup(data->UICharacterItemData, false);
  if (m_state != SlotState::kWait) return;
  // The end of the countdown changes only the cell. The entry needs no change, since StateOf
  // compares the time anew on the next Setup.
  m_countdown = Start(UIRemainTimeText::UpdateRemainTime(data->SyncCenterSlotInfo->DelayTime, m_textRemainTime,
                                                         [this] { SetSlotState(SlotState::kPlus); }));
}

void UILevelSyncItem::SetSlotState(SlotState state) {
  m_state = state;
  ShowOnly(m_slotGos, static_cast<int>(state));
  m_icon->SetActive(state == SlotState::kActiverCharacter);
  // The badge marks what the player can do at once: fill a free slot, or unlock the next one with
  // the cards at hand.
  m_badgeGo->SetActive(state == SlotState::kPlus ||
                       (state == SlotState::kEnableLock && UILevelSyncSlotPopup::HasCardsForNextSlot()));
}

void UILevelSyncItem::OnClickItem() {
  switch (m_state) {
    case SlotState::kDisableLock: return;
    case SlotState::kEnableLock: return Ui().Open<UILevelSyncSlotPopup>()->SetInfo(m_data->SlotNum);
    case SlotState::kPlus: return Ui().Open<UILevelSyncSelectPopup>()->SetInfo(m_data->SlotNum);
    case SlotState::kWait: return AskToRemoveDelay(m_data);
    case SlotState::kActiverCharacter:
      return Ui().Open<UILevelSyncInfoPopup>()->SetInfo(m_data->SlotNum, m_data->UICharacterItemData->TempCharacterInfo,
                                                        UILevelSyncInfoPopup::PanelType::SyncRelease);
  }
}

}  // namespace game
