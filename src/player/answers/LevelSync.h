#pragma once

#include "core/List.h"
#include "core/Ref.h"

namespace protocol {
struct SyncCenterSlotInfo;
}

// What the answers to the requests in net/api/LevelSync.cpp change in the player's state.
namespace game {

void ApplyUnlockSyncSlot(int slotNum, bool isCash);
void ApplySlotDelayRemove(int slotNum);
// Everybody starts at level 1 again. The screen gives the reward when it has shown the unlock.
void ApplySyncCenterUnlockLevelLimit(const List<Ref<protocol::SyncCenterSlotInfo>>& slots);
void ApplySyncCenterLevelUp(int levelCount);

}  // namespace game
