#pragma once

#include "core/List.h"
#include "core/Ref.h"
#include "player/UICharacterItemData.h"
#include "protocol/growth/SyncCenter.h"

namespace game {

// One entry of the centre's grid: a slot that the player holds, the next one to unlock, or a locked placeholder.
struct UILevelSyncData {
  int SlotNum = 0;  // the place in the order of slots; the server numbers them without gaps, so requests send it
  Ref<protocol::SyncCenterSlotInfo> SyncCenterSlotInfo = {};
  bool IsDummy = false;
  Ref<game::UICharacterItemData> UICharacterItemData = {};  // empty while nobody stands in the slot

  // Takes over who stands in the slot now.
  void UpdateSlotInfo();
};

// Makes the entries in the order of their numbers.
List<Ref<UILevelSyncData>> MakeSyncEntries();

}  // namespace game
