/*
 * Decides which equipment a character can wear in which slot.
 */
#include "model/EquipmentType.h"

#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/ItemData.h"

namespace game {

EquipmentType SlotOf(const ItemData& equipment) { return static_cast<EquipmentType>(equipment.SubCategory); }

bool Fits(const ItemData& item, const CharacterData& character, EquipmentType slot) {
  constexpr int kJobOffset = 10;  // An accessory's EquipType is its job plus this number.
  // The category is tested first because SubCategory names a slot only for equipment.
  if (item.MainCategory != ItemData::MainCategoryType::Equipment || SlotOf(item) != slot) return false;
  // This relies on the accessories coming last in the enum. A character with job 2 needs an
  // accessory with EquipType 12.
  const bool isAccessory = slot >= EquipmentType::kAccessory1;
  return item.EquipType == (isAccessory ? static_cast<int>(character.Job) + kJobOffset : character.EquipType);
}

}  // namespace game
