#pragma once

#include <cstdint>

#include "core/List.h"
#include "core/Ref.h"
#include "model/Item.h"

// The rules of the inventory, without widgets.
namespace game {

enum class InventoryTab { kAll, kEquipment, kUsable, kOther };

// The player's items that a tab lists, in its order. Worn equipment and items that the tables do not know are left out.
List<Ref<Item>> InventoryItems(InventoryTab tab);

// What one voucher for idle time pays the player now, in units of the item UseParam1.
std::int64_t VoucherReward(const ItemData& voucher);

}  // namespace game
