/*
 * Turns the player's slots into the entries of the centre's grid: the held ones first, then one to
 * unlock, then the locked placeholders.
 */
#include "features/characters/levelsync/UILevelSyncData.h"

#include <algorithm>

#include "player/ClientDataManager.h"

namespace game {
namespace {

constexpr int kDummyCount = 40;

}  // namespace

void UILevelSyncData::UpdateSlotInfo() {
  const auto character = SyncCenterSlotInfo ? Player().GetCharacterInfo(SyncCenterSlotInfo->CharacterUID) : nullptr;
  UICharacterItemData = character ? MakeRef<game::UICharacterItemData>(character) : nullptr;
}

List<Ref<UILevelSyncData>> MakeSyncEntries() {
  List<Ref<UILevelSyncData>> entries;
  const auto add = [&entries](UILevelSyncData entry) {
    // Counts from 1, so after three held slots the one to unlock gets 4.
    entry.SlotNum = static_cast<int>(entries.size()) + 1;
    entry.UpdateSlotInfo();
    entries.push_back(MakeRef(std::move(entry)));
  };
  auto slots = Player().LevelSyncList;
  // Must come before the loop, since an entry's number is its place.
  std::ranges::sort(slots, {}, [](const auto& slot) { return slot->Slot; });
  for (const auto& slot : slots) add({.SyncCenterSlotInfo = slot});
  add({});  // the next slot to unlock
  for (int i = 0; i < kDummyCount; ++i) add({.IsDummy = true});
  return entries;
}

}  // namespace game
