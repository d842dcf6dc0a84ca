#include "net/api/Send.h"
#include "player/LevelSyncManager.h"
#include "protocol/growth/SyncCenter.h"

namespace game {

using namespace protocol;

void HalvenorNetworkManager::SendSyncCenterRequest(int slotNum, Text uid, Call<> done) {
  Send(SyncCenterSyncRequest{.Slot = slotNum, .CharacterUID = uid}, ThenLoadingOff([=] {
         LevelSyncManager::Instance()->UpdateSlotCharacter(slotNum, uid);
         done();
       }));
}

void HalvenorNetworkManager::SendUnlockSyncSlot(int slotNum, bool isCash, Call<> done) {
  Send(SyncCenterSlotUnlockRequest{.Slot = slotNum, .IsCash = isCash}, ThenLoadingOff([=] {
         LevelSyncManager::Instance()->SlotUnlock(slotNum);
         done();
       }));
}

void HalvenorNetworkManager::SendSlotDelayRemove(int slotNum, Call<> done) {
  Send(SyncCenterSlotDelayRemoveRequest{.Slot = slotNum}, ThenLoadingOff(done));
}

void HalvenorNetworkManager::SendSyncCenterUnlockLevelLimitRequest(Call<RewardResult> done) {
  Send(SyncCenterUnlockLevelLimitRequest{}, [=](SyncCenterUnlockLevelLimitResult& answer) {
    Player().LevelSyncList = answer.SyncCenterSlotList;
    Player().ResonatingLevelInfo = MakeRef(SyncCenterResonatingLevelInfo{.Level = LevelSyncManager::kSyncUnlimitLevel});
    for (const auto& character : Player().TempCharacterInfos) {
      character->SetLevel(1);
      Player().LastCheckedCharacterLevelDict.Set(character->UID(), 1);  // or no battle would start
    }
    LevelSyncManager::Instance()->InitCharacterSyncLevel();
    LoadingOff();
    done(answer.RewardResult);
  });
}

void HalvenorNetworkManager::SendSyncCenterLevelUpRequest(int levelCount, Call<> done) {
  Send(SyncCenterLevelUpRequest{.Count = levelCount}, [=] {
    if (Player().ResonatingLevelInfo) Player().UpdateResonationgLevel(levelCount);
    LoadingOff();
    done();
  });
}

}  // namespace game
