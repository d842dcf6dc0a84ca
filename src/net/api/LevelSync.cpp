/*
 * Sends level-sync changes and repeats them locally once the server has agreed. The handlers
 * mostly work from the arguments they captured; only the level-limit unlock reads its slot list
 * and reward from the answer. Local changes come before the caller's callback, so a screen can
 * redraw from them.
 */
#include "player/answers/LevelSync.h"
#include "net/api/Send.h"
#include "player/LevelSyncManager.h"

namespace game {

using namespace protocol;

void HalvenorNetworkManager::SendSyncCenterRequest(int slotNum, Text uid, Call<> done) {
  // The loading layer stays up until `done` has returned.
  Send(SyncCenterSyncRequest{.Slot = slotNum, .CharacterUID = uid}, ThenLoadingOff([=] {
         LevelSyncManager::Instance()->UpdateSlotCharacter(slotNum, uid);
         done();
       }));
}

void HalvenorNetworkManager::SendUnlockSyncSlot(int slotNum, bool isCash, Call<> done) {
  Send(SyncCenterSlotUnlockRequest{.Slot = slotNum, .IsCash = isCash}, ThenLoadingOff([=] {
         ApplyUnlockSyncSlot(slotNum, isCash);
         done();
       }));
}

void HalvenorNetworkManager::SendSlotDelayRemove(int slotNum, Call<> done) {
  Send(SyncCenterSlotDelayRemoveRequest{.Slot = slotNum}, ThenLoadingOff([=] {
         ApplySlotDelayRemove(slotNum);
         done();
       }));
}

void HalvenorNetworkManager::SendSyncCenterUnlockLevelLimitRequest(Call<RewardResult> done) {
  Send(SyncCenterUnlockLevelLimitRequest{}, [=](SyncCenterUnlockLevelLimitResult& answer) {
    ApplySyncCenterUnlockLevelLimit(answer.SyncCenterSlotList);
    LoadingOff();
    done(answer.RewardResult);
  });
}

void HalvenorNetworkManager::SendSyncCenterLevelUpRequest(int levelCount, Call<> done) {
  // Here the layer goes first, before the level-up is applied.
  Send(SyncCenterLevelUpRequest{.Count = levelCount}, LoadingOffThen([=] {
         ApplySyncCenterLevelUp(levelCount);
         done();
       }));
}

}  // namespace game
