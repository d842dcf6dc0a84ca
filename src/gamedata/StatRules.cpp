// The stat and combat-power rules of LogicDataManager. Battles are computed again elsewhere from the same tables, so
// every single-precision step stands in its order.
#include "gamedata/LogicDataManager.h"
#include "gamedata/Stats.h"
#include "gamedata/tables/BuffData.h"
#include "gamedata/tables/CharacterLevelData.h"
#include "gamedata/tables/CharacterStrengthenData.h"
#include "gamedata/tables/GameConstantsData.h"
#include "gamedata/tables/ItemData.h"
#include "gamedata/tables/ItemStatusData.h"
#include "gamedata/tables/ItemStrengthenData.h"
#include "gamedata/tables/StatusData.h"

namespace game {
namespace {

using protocol::EquipmentQuality;

// Any quality but High and Mid takes the first status row.
std::int32_t StatusOf(const ItemData& item, EquipmentQuality quality) {
  if (quality == EquipmentQuality::High) return item.ItemStatusID3;
  return quality == EquipmentQuality::Mid ? item.ItemStatusID2 : item.ItemStatusID1;
}

// What the buffs of an item are worth: the values of its quality, raised by its strengthening.
struct ItemValues {
  const LogicDataManager& Data;
  std::int32_t StatusID;
  Row<ItemStrengthenData> Strengthen;  // empty: not raised

  // Adds what the item gives for one buff to the sum under that buff's id. The buff tells only
  // which stat is meant; the number comes from the item's status row. Both ids must be in their
  // tables, since their rows are used at once.
  void AddTo(OrderedMap<std::int32_t, float>& values, std::int32_t buffId) const {
    const StatType stat = Data.BuffDataStorage()->GetBuffData(buffId)->StatType;
    const float value = Data.ItemStatusDataStorage()->GetItemStatusData(StatusID)->GetStatus(stat);
    // Strengthening adds a share of the value: 200 with a StatIncrease of 0.25 gains 50 and
    // becomes 250.
    const float raise = (Strengthen ? Strengthen->StatIncrease : 0) * value;
    const float raised = value + raise;
    // An item's own buff and one of its options may share a buff id, so values add up instead of
    // replacing each other.
    float& sum = values[buffId];
    sum = raised + sum;
  }
};

}  // namespace

float LogicDataManager::GetCharacterBaseStat(StatType statType, std::int32_t statusID, std::int32_t level,
                                             std::int32_t grade) const {
  const StatusData& status = *StatusDataStorage()->GetStatusData(statusID);
  // Leaves before level and grade are looked up, so for such a stat these two need no rows.
  if (!InfoOf(statType).GrowsWithLevel()) return status.Base[statType];
  return GetCharacterBaseStat(statType, status, *CharacterLevelDataStorage()->GetCharacterLevelData(level),
                              *CharacterStrengthenDataStorage()->GetCharacterStrengthenData(grade));
}

// Works on rows already found, so a caller that goes through many stats looks them up once. It
// tests for growth itself because such a caller passes in stats of both kinds.
float LogicDataManager::GetCharacterBaseStat(StatType statType, const StatusData& statusData,
                                             const CharacterLevelData& characterLevelData,
                                             const CharacterStrengthenData& characterStrengthenData) {
  const float base = statusData.Base[statType];
  if (!InfoOf(statType).GrowsWithLevel()) return base;
  // With base 100, a level value of 50, a factor of 2, a grade coefficient of 1.5 and grade ID 3,
  // atLevel is 200, atGrade is 300 and the result is 300 + 100 * 3 = 600.
  const float atLevel = base + characterLevelData.Stats[statType] * statusData.LevelFactors[statType];
  const float atGrade = characterStrengthenData.GradeStatCoefficient * atLevel;
  // The row's ID counts here as a number, so renumbering the grades would change the stats. It
  // multiplies the bare base, which the level has not raised.
  return atGrade + base * static_cast<float>(characterStrengthenData.ID);
}

// Sums a character's base stats, each times its weight, without any equipment. The character's id
// serves as the id of its status row, and all three rows must exist.
float LogicDataManager::CalculateCharacterBaseCombatPower(std::int32_t characterID, std::int32_t level,
                                                          std::int32_t grade) const {
  const StatusData& status = *StatusDataStorage()->GetStatusData(characterID);
  const CharacterLevelData& levelRow = *CharacterLevelDataStorage()->GetCharacterLevelData(level);
  const CharacterStrengthenData& gradeRow = *CharacterStrengthenDataStorage()->GetCharacterStrengthenData(grade);
  const game::GameConstantsData& constants = GameConstantsDataStorage()->GameConstantsData();
  float sum = 0;
  // Float addition rounds at each step, so another order of stats could change the last digits of
  // the sum.
  for (const StatInfo& info : kStats) {
    float value = GetCharacterBaseStat(info.Stat, status, levelRow, gradeRow);
    // A speed of 1.25 thus counts as 0.25, and one below 1 counts as negative.
    if (info.Stat == StatType::AtkSpeed) value = value - 1.0F;  // normal speed is no strength
    sum = sum + value * constants.CombatPower[info.Stat];
  }
  return sum;
}

float LogicDataManager::CombatWeight(StatType statType) const {
  return GameConstantsDataStorage()->GameConstantsData().CombatPower[statType];
}

// Returns the power of the buffs whose ValueAlgorithm is 0, each value times its stat's weight.
// The others are not in the result: given a map, it collects their values by stat, though only for
// stats that grow with level, and the caller has to apply them. Without a map they are passed
// over. Every buff id must have a row.
float LogicDataManager::CalculateBuffValueCombatPower(const OrderedMap<std::int32_t, float>& buffValueDict,
                                                      OrderedMap<StatType, float>* percentageStatTypes) const {
  float sum = 0;
  for (const auto& [buffId, value] : buffValueDict) {
    const Row<BuffData> buff = BuffDataStorage()->GetBuffData(buffId);
    if (buff->ValueAlgorithm == 0) {
      sum = sum + value * CombatWeight(buff->StatType);
    } else if (percentageStatTypes && InfoOf(buff->StatType).GrowsWithLevel()) {
      // Adds to what the map already holds, so one map can gather the rates of several calls.
      float& rate = (*percentageStatTypes)[buff->StatType];
      rate = value + rate;
    }
  }
  return sum;
}

// The power of an item known only by its numbers, so no options count. Buffs with another
// ValueAlgorithm than 0 add nothing, as no map is passed for them.
float LogicDataManager::CalculateItemCombatPower(std::int32_t itemID, EquipmentQuality quality, std::int32_t grade,
                                                 std::int32_t strengthen) const {
  OrderedMap<std::int32_t, float> values;
  const ItemData& item = *ItemDataStorage()->GetItemData(itemID);
  const ItemValues add{*this, StatusOf(item, quality),
                       ItemStrengthenDataStorage()->GetItemStrengthenData(grade, strengthen)};
  for (const std::int32_t buffId : item.BuffIDList) add.AddTo(values, buffId);
  return CalculateBuffValueCombatPower(values);
}

// Does the same for an item with its options, and leaves the value of each buff in buffValueDict,
// including those that the returned power passes over.
float LogicDataManager::CalculateItemCombatPowerAndUpdateBuffValueDict(
    const protocol::ItemInfo& itemInfo, OrderedMap<std::int32_t, float>& buffValueDict) const {
  // Without this, the values of an earlier item would be added to this one's.
  buffValueDict.Clear();
  const ItemData& item = *ItemDataStorage()->GetItemData(itemInfo.ItemID);
  // An item without equipment data keeps the first status row and gets no raise.
  ItemValues add{*this, item.ItemStatusID1, nullptr};
  if (const auto& equipment = itemInfo.Equipment) {
    add.StatusID = StatusOf(item, equipment->Quality);
    add.Strengthen = ItemStrengthenDataStorage()->GetItemStrengthenData(equipment->Grade, equipment->Strengthen);
  }
  for (const std::int32_t buffId : item.BuffIDList) add.AddTo(buffValueDict, buffId);
  if (itemInfo.Equipment) {
    // Options go through the same AddTo, so quality and strengthening affect them as they do the
    // item's own buffs.
    for (const auto& option : itemInfo.Equipment->OptionList) {
      // Records also come from other versions of the game: an option that these tables lack gives nothing.
      if (BuffDataStorage()->GetBuffData(option->BuffID)) add.AddTo(buffValueDict, option->BuffID);
    }
  }
  return CalculateBuffValueCombatPower(buffValueDict);
}

}  // namespace game
