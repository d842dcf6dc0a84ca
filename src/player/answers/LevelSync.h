#pragma once

#include "core/List.h"
#include "core/Ref.h"

namespace protocol {
struct RewardResultInfo;
struct SyncCenterSlotInfo;
}  // namespace protocol

// What the answers to the requests in net/api/LevelSync.cpp change in the player's state.
namespace game {

void ApplyUnlockSyncSlot(int slotNum, bool isCash);
void ApplySlotDelayRemove(int slotNum);
// Everybody starts at level 1 again. The reward counts when the screen has shown the unlock.
void ApplySyncCenterUnlockLevelLimit(const List<Ref<protocol::SyncCenterSlotInfo>>& slots);
void GiveUnlockReward(const Ref<protocol::RewardResultInfo>& reward);
void ApplySyncCenterLevelUp(int levelCount);

}  // namespace game
