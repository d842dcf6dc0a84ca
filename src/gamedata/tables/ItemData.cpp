/*
 * Fills item rows from their columns, works out the id of an equipment's counterpart for another
 * weapon class, and adds the table's load steps.
 */
#include "gamedata/tables/ItemData.h"

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void ItemData::Read(Columns& in) {
  in.Id(Index);
  in("Name", Name);
  in("NameForLog", NameForLog);
  in("MainCategory", MainCategory);
  in("SubCategory", SubCategory);
  in("UseType", UseType);
  in("UseCount", UseCount);
  in("UseParam1", UseParam1);
  in("UseParam2", UseParam2);
  in("BagVisible", BagVisible);
  in("EquipType", EquipType);
  in("ItemGrade", ItemGrade);
  in("ItemLevel", ItemLevel);
  in("StackCount", StackCount);
  in("Dismantle", Dismantle);
  in("RandomBuffID", RandomBuffID);
  in("ItemStatusID1", ItemStatusID1);
  in("ItemStatusID2", ItemStatusID2);
  in("ItemStatusID3", ItemStatusID3);
  in("Icon", Icon);
  in("Desc", Desc);
  for (int n = 1; n <= 3; ++n) {
    // A 0 is left out, so the list may hold fewer than three stats and a position does not tell
    // the column.
    if (const auto buff = in.Get<std::int32_t>(ColumnName("BuffID").With(n))) BuffIDList.push_back(buff);
  }
}

std::int32_t ItemDataStorage::GetEquipmentData(const ItemData& itemData, std::int32_t equipType) {
  // Swaps the last digit of the id for the class: 1231 with class 4 gives 1231 + 4 - 1 = 1234. The
  // class must be a single digit, or the sum leaves the set's ten ids. The result is not looked
  // up, so it need not name a row.
  return equipType == itemData.EquipType ? itemData.Index : itemData.Index + equipType - itemData.Index % 10;
}

ADD_LOAD_STEPS(ItemDataStorage);

}  // namespace game
