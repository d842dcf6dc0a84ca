/*
 * Picks and orders the items a tab of the bag shows, and works out what an idle voucher pays.
 * InventoryItems walks the player's items, filters them by visibility and by tab, then sorts the
 * rest. Both public functions read the player's state at the moment of the call and change nothing
 * in it.
 */
#include "features/characters/inventory/Inventory.h"

#include <algorithm>

#include "features/characters/equipment/Equipment.h"
#include "gamedata/Data.h"
#include "gamedata/tables/ItemData.h"
#include "model/IdleRewards.h"
#include "player/ClientDataManager.h"

namespace game {
namespace {

bool IsInTab(const ItemData& item, InventoryTab tab) {
  using Category = ItemData::MainCategoryType;
  switch (tab) {
    case InventoryTab::kEquipment: return item.MainCategory == Category::Equipment;
    case InventoryTab::kUsable: return item.MainCategory == Category::UseItem;
    case InventoryTab::kOther: return item.MainCategory == Category::Normal;
    default: return true;
  }
}

// The test for LogicData comes first: IsInTab is handed the dereferenced row, so an item without
// one must be dropped here.
bool IsInInventory(const Item& item) {
  return item.LogicData && item.LogicData->BagVisible && item.Count() > 0 && !item.IsEquipped();
}

}  // namespace

List<Ref<Item>> InventoryItems(InventoryTab tab) {
  List<Ref<Item>> items;
  for (const auto& item : Player().Items) {
    if (IsInInventory(*item) && IsInTab(*item->LogicData, tab)) items.push_back(item);
  }
  if (tab != InventoryTab::kAll) return BestFirst(items);
  // The full list goes by ItemID instead of by quality. The sort is stable, so several items with
  // one ItemID keep the order they have in Player().Items.
  std::ranges::stable_sort(items, {}, &Item::ItemID);
  return items;
}

std::int64_t VoucherReward(const ItemData& voucher) {
  const auto rewards = IdleRewards(Data(), Player().LastClearedStage, Player().FacilityList, voucher.UseParam2);
  // UseParam2 goes into the reckoning of the idle rewards and UseParam1 selects one item from the
  // result. If the rewards do not contain that item, the voucher pays 0.
  const std::int64_t* reward = rewards.Find(voucher.UseParam1);
  return reward ? *reward : 0;
}

}  // namespace game
