#pragma once

#include <string>

#include "protocol/growth/Shop.h"
#include "ui/widgets/UIRewardItem.h"

// What a slot of the item shop and the buy popup both say about the goods on offer.
namespace game {

// The item or character that the slot sells; empty for a reward of any other kind.
Ref<UIRewardItemData> GoodsOf(const protocol::ShopSlotInfo& slot);
// The name in the player's language; empty for goods that the design data does not know.
std::string NameOfGoods(const Ref<UIRewardItemData>& goods);
bool IsEquipmentGoods(const Ref<UIRewardItemData>& goods);
// Shows the goods in the cell, or hides the cell when there are none.
void ShowGoods(UIRewardItem& cell, const Ref<UIRewardItemData>& goods);
// Opens the popup that describes an item. A character has none.
void OpenGoodsInfo(const Ref<UIRewardItemData>& goods);

}  // namespace game
