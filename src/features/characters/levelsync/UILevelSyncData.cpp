#include "features/characters/levelsync/UILevelSyncData.h"

#include <algorithm>
#include <tuple>

#include "player/ClientDataManager.h"

namespace game {
namespace {

constexpr int kDummyCount = 40;

bool IsCharacterBefore(const TempCharacterInfo& a, const TempCharacterInfo& b, SyncSortType sortType) {
  const auto rankOf = [sortType](const TempCharacterInfo& character) {
    const int realm = static_cast<int>(character.RealmType());
    return sortType == SyncSortType::Grade ? std::tuple(character.Grade(), realm, character.UID())
                                           : std::tuple(realm, character.Grade(), character.UID());
  };
  return rankOf(a) > rankOf(b);
}

// The slot to unlock and the placeholders have the highest numbers, so they come last in every order.
bool IsEntryBefore(const UILevelSyncData& a, const UILevelSyncData& b, SyncSortType sortType) {
  if (sortType == SyncSortType::SlotNum || !a.SyncCenterSlotInfo || !b.SyncCenterSlotInfo) return a.SlotNum < b.SlotNum;
  if (a.UICharacterItemData && b.UICharacterItemData) {
    return IsCharacterBefore(*a.UICharacterItemData->TempCharacterInfo, *b.UICharacterItemData->TempCharacterInfo,
                             sortType);
  }
  if (a.UICharacterItemData || b.UICharacterItemData) return bool(a.UICharacterItemData);
  return std::tie(a.SyncCenterSlotInfo->DelayTime, a.SlotNum) < std::tie(b.SyncCenterSlotInfo->DelayTime, b.SlotNum);
}

}  // namespace

void UILevelSyncData::UpdateSlotInfo() {
  const auto character = SyncCenterSlotInfo ? Player().GetCharacterInfo(SyncCenterSlotInfo->CharacterUID) : nullptr;
  UICharacterItemData = character ? MakeRef<game::UICharacterItemData>(character) : nullptr;
}

List<Ref<UILevelSyncData>> MakeSyncEntries() {
  List<Ref<UILevelSyncData>> entries;
  const auto add = [&entries](UILevelSyncData entry) {
    entry.SlotNum = static_cast<int>(entries.size()) + 1;
    entry.UpdateSlotInfo();
    entries.push_back(MakeRef(std::move(entry)));
  };
  std::ranges::sort(Player().LevelSyncList, {}, [](const auto& slot) { return slot->Slot; });
  for (const auto& slot : Player().LevelSyncList) add({.SyncCenterSlotInfo = slot});
  add({});  // the next slot to unlock
  for (int i = 0; i < kDummyCount; ++i) add({.IsDummy = true});
  return entries;
}

void SortSyncEntries(List<Ref<UILevelSyncData>>& entries, SyncSortType sortType) {
  std::ranges::sort(entries, [sortType](const auto& a, const auto& b) { return IsEntryBefore(*a, *b, sortType); });
}

}  // namespace game
