#pragma once

#include <cstdint>
#include <string>

#include "core/List.h"
#include "gamedata/Table.h"

namespace game {

struct ItemData {
  enum class MainCategoryType : std::int32_t { Normal = 0, Equipment = 1, UseItem = 2 };
  enum class ItemUseType : std::int32_t { kNone = 0, kItem = 1, kCharacter = 2, kPackage = 3, kIdleReward = 4 };

  std::int32_t Index = 0;
  std::string Name;  // text key; a character's items take its name
  std::string NameForLog;
  MainCategoryType MainCategory{};
  std::int32_t SubCategory = 0;  // equipment: the slot; a character's items: its id
  ItemUseType UseType{};
  std::int32_t UseCount = 0;   // consumed by one use
  std::int32_t UseParam1 = 0;  // what it gives: an item, a character or a package
  std::int32_t UseParam2 = 0;  // idle reward: minutes
  bool BagVisible = false;
  std::int32_t EquipType = 0;  // weapon class, or the wearer's job + 10
  std::int32_t ItemGrade = 0;
  std::int32_t ItemLevel = 0;
  std::int32_t StackCount = 0;
  std::int32_t Dismantle = 0;
  std::int32_t RandomBuffID = 0;
  std::int32_t ItemStatusID1 = 0;  // stats at low, middle and high quality
  std::int32_t ItemStatusID2 = 0;
  std::int32_t ItemStatusID3 = 0;
  std::string Icon;
  std::string Desc;
  List<std::int32_t> BuffIDList;  // the stats that equipment raises

  void Read(Columns& in);
};

class ItemDataStorage : public Table<ItemData> {
 public:
  static constexpr TableSource kSource{"ItemDataModified", "itemdata"};

  Row<ItemData> GetItemData(std::int32_t id) const { return Find(id); }
  // The item of the same set for another weapon class: ids of one set differ in their last digit.
  static std::int32_t GetEquipmentData(const ItemData& itemData, std::int32_t equipType);
  const Dict& ItemDataDict() const { return m_rows; }
};

}  // namespace game
