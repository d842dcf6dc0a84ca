/*
 * Turns a shop slot's reward into goods and answers what the shop and its buy popup need to show
 * them. Goods may be empty, an item or a character, and the functions here accept each of these.
 */
#include "features/rewards/shop/ShopGoods.h"

#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/ItemData.h"
#include "ui/routes/ItemRoutes.h"

namespace game {
namespace {

Row<ItemData> ItemDataOf(const Ref<UIRewardItemData>& goods) {
  // An empty row stands for no goods and for a character alike, so callers need a single test.
  return goods && goods->Item ? goods->Item->LogicData : Row<ItemData>();
}

}  // namespace

Ref<UIRewardItemData> GoodsOf(const protocol::ShopSlotInfo& slot) {
  if (!slot.Reward) return {};
  // The conversion works on lists, so the one reward is wrapped in a list and the first result
  // taken.
  const RewardList goods = RewardsOf(List<Ref<protocol::RewardInfo>>{slot.Reward});
  return goods.empty() ? Ref<UIRewardItemData>() : goods[0];
}

std::string NameOfGoods(const Ref<UIRewardItemData>& goods) {
  if (const auto item = ItemDataOf(goods)) return Texts().GetItemName(item);
  if (!goods || !goods->UICharacterItemData || !goods->UICharacterItemData->CharacterData) return {};
  return Texts().GetString(goods->UICharacterItemData->CharacterData->Name);
}

bool IsEquipmentGoods(const Ref<UIRewardItemData>& goods) {
  const auto item = ItemDataOf(goods);
  return item && item->MainCategory == ItemData::MainCategoryType::Equipment;
}

void ShowGoods(UIRewardItem& cell, const Ref<UIRewardItemData>& goods) { goods ? cell.Setup(goods) : cell.Hide(); }

void OpenGoodsInfo(const Ref<UIRewardItemData>& goods) {
  // Equipment is an item too, so it must be tested first to get its own popup.
  if (IsEquipmentGoods(goods)) return LeadTo(EquipmentInfoRoute{.Item = goods->Item});
  if (ItemDataOf(goods)) LeadTo(ItemInfoRoute{.Item = goods->Item, .From = ItemInfoRoute::Place::kShop});
}

}  // namespace game
