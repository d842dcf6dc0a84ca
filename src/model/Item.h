#pragma once

#include <cstdint>
#include <string>

#include "core/Ref.h"
#include "core/Row.h"
#include "model/ModelServices.h"
#include "protocol/core/Records.h"

namespace game {

struct ItemData;
struct ItemStrengthenData;
class LogicDataManager;

// One held item: a stack, or one piece of equipment with the power and the stats it gives. Changes go through to the
// record, which is shared with whoever handed it over.
class Item {
 public:
  Item(Ref<protocol::ItemInfo> itemInfo, const LogicDataManager& data);

  Row<ItemData> LogicData;  // empty for an id without a row
  Ref<protocol::ItemInfo> ItemInfo;
  bool IsDiable = false;  // shown greyed
  float CombatPower = 0;
  BuffAmounts BuffValueDict;

  int ItemID() const { return ItemInfo->ItemID; }
  const std::string& UID() const;  // empty for a stack
  std::int64_t Count() const { return ItemInfo->Count; }
  void SetCount(std::int64_t count) { ItemInfo->Count = count; }
  int ItemGrade() const;
  void SetItemGrade(int grade);
  int Strengthen() const;
  void SetStrengthen(int strengthen);
  protocol::EquipmentQuality Quality() const;
  int StatusKey() const;  // the item-status row that gives the piece's stats
  bool IsEquipped() const;
  // The row with the cost of the piece's next level; empty at its highest level.
  Row<ItemStrengthenData> NextStrengthen() const;

  // To be called after the piece itself has changed.
  void CalculateCombatPower();
  // Puts the piece on a character, or takes it off with an empty uid.
  void SetEquipCharacterUID(const std::string& characterUID);

  // Below 0 when a stands before b in item lists.
  static int IsCompareItem(const Item& a, const Item& b);

 private:
  const LogicDataManager& m_data;
};

}  // namespace game
