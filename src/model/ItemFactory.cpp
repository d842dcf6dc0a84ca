/*
 * Builds an item from a record and calculates the power and buffs of equipment at once, while a
 * stack keeps zero power and no buffs.
 */
#include "model/ItemFactory.h"

#include "gamedata/LogicDataManager.h"

namespace game {

Ref<Item> ItemFactory::Create(Ref<protocol::ItemInfo> itemInfo) {
  return Create(std::move(itemInfo), *LogicDataManager::Instance());
}

Ref<Item> ItemFactory::Create(Ref<protocol::ItemInfo> itemInfo, const LogicDataManager& data) {
  auto item = MakeRef<Item>(std::move(itemInfo), data);
  if (item->ItemInfo->Equipment) item->CalculateCombatPower();
  return item;
}

}  // namespace game
