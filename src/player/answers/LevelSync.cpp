/*
 * Unlocks level-sync slots, ends their waiting times and raises the shared level once its limit is
 * lifted. Lifting the limit creates ResonatingLevelInfo, and ApplySyncCenterLevelUp() does nothing
 * without it.
 */
#include "player/answers/LevelSync.h"

#include "core/Records.h"
#include "gamedata/Data.h"
#include "gamedata/LevelSyncRules.h"
#include "gamedata/tables/CharacterLevelData.h"
#include "model/TempCharacterInfo.h"
#include "player/ClientDataManager.h"
#include "player/LevelSyncManager.h"
#include "player/answers/Pay.h"
#include "protocol/growth/SyncCenter.h"

namespace game {

using protocol::SyncCenterSlotInfo;

void ApplyUnlockSyncSlot(int slotNum, bool isCash) {
  // Cash and card unlocks are counted apart, each with its own price. The reference lets the
  // increment below reach the player's counter after the price was taken: with 2 unlocks the price
  // for 2 is paid and the count becomes 3.
  int& unlocks = isCash ? EditPlayer().SyncCenterCashUnlockCount : EditPlayer().SyncCenterCardUnlcokCount;
  Pay({isCash ? ItemID::Cash : ItemID::SyncCard, SyncSlotPrice(Player().GameConstants(), unlocks++, isCash)});
  LevelSyncManager::Instance()->SlotUnlock(slotNum);
}

void ApplySlotDelayRemove(int slotNum) {
  Pay({ItemID::Cash, Player().GameConstants().SyncCenterSlotCooldownInitPrice});
  const auto slot = FindBy(Player().LevelSyncList, &SyncCenterSlotInfo::Slot, slotNum);
  // The earliest possible time, so the wait counts as over.
  if (slot) slot->DelayTime = DateTime::Min();
}

void ApplySyncCenterUnlockLevelLimit(const List<Ref<SyncCenterSlotInfo>>& slots) {
  EditPlayer().LevelSyncList = slots;
  EditPlayer().ResonatingLevelInfo =
      MakeRef(protocol::SyncCenterResonatingLevelInfo{.Level = LevelSyncManager::kSyncUnlimitLevel});
  for (const auto& character : Player().TempCharacterInfos) {
    character->SetLevel(1);
    EditPlayer().LastCheckedCharacterLevelDict.Set(character->UID(), 1);  // or no battle would start
  }
  // Runs last, when the slots, the shared level and the characters' own levels are all in place.
  LevelSyncManager::Instance()->InitCharacterSyncLevel();
}

void GiveUnlockReward(const Ref<protocol::RewardResultInfo>& reward) { GiveWithPopup(reward); }

// Each point costs as much as the level that it belongs to.
void ApplySyncCenterLevelUp(int levelCount) {
  if (!Player().ResonatingLevelInfo) return;
  for (int point = 0; point < levelCount; ++point) {
    // Read anew for each point: two points from level 300 pay the need from 300 to 301, then from
    // 301 to 302.
    const int level = Player().ResonatingLevelInfo->Level;
    PayLevels(Data().CharacterLevelDataStorage()->GetLevelUpNeed(level, level + 1));
    EditPlayer().UpdateResonationgLevel(1);
  }
}

}  // namespace game
