// The stat and combat-power rules of LogicDataManager. Battles are computed again elsewhere from the same tables, so
// every single-precision step stands in its order.
#include "gamedata/LogicDataManager.h"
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

struct GrowingStat {
  float StatusData::*Constant;
  float StatusData::*Coefficient;
  float CharacterLevelData::*Level;
};

// The stats that grow with level and grade; nothing for the others.
const GrowingStat* Growing(StatType type) {
  static constexpr GrowingStat kHp{&StatusData::HPConst, &StatusData::HPCoef, &CharacterLevelData::HP};
  static constexpr GrowingStat kAtk{&StatusData::AtkConst, &StatusData::AtkCoef, &CharacterLevelData::Atk};
  static constexpr GrowingStat kSlashDef{&StatusData::SlashDefConst, &StatusData::SlashDefCoef,
                                         &CharacterLevelData::SlashDef};
  static constexpr GrowingStat kBlowDef{&StatusData::BlowDefConst, &StatusData::BlowDefCoef,
                                        &CharacterLevelData::BlowDef};
  switch (type) {
    case StatType::HP: return &kHp;
    case StatType::Atk: return &kAtk;
    case StatType::SlashDef: return &kSlashDef;
    case StatType::BlowDef: return &kBlowDef;
    default: return nullptr;
  }
}

float FixedStat(StatType type, const StatusData& status) {
  switch (type) {
    case StatType::CriPer: return status.CriPer;
    case StatType::CriDmg: return status.CriDmg;
    case StatType::HitRatio: return status.HitRatio;
    case StatType::EvdRatio: return status.EvdRatio;
    case StatType::BlkRatio: return status.BlkRatio;
    case StatType::MoveSpeed: return status.MoveSpeed;
    case StatType::AtkSpeed: return status.AtkSpeed;
    case StatType::DmgReduction: return status.DmgReduction;
    case StatType::DmgReflect: return status.DmgReflect;
    case StatType::DmgHeal: return status.DmgHeal;
    default: return 0;  // near and far reduction too, although the row has columns for them
  }
}

struct Weight {
  StatType Stat;
  float GameConstantsData::*Field;
};

// In the order in which a character's power is added up.
constexpr Weight kWeights[] = {
    {StatType::HP, &GameConstantsData::HPCombat},
    {StatType::Atk, &GameConstantsData::AttCombat},
    {StatType::SlashDef, &GameConstantsData::DefCombat},
    {StatType::BlowDef, &GameConstantsData::DefCombat},
    {StatType::CriPer, &GameConstantsData::CriPerCombat},
    {StatType::CriDmg, &GameConstantsData::CriDmgCombat},
    {StatType::HitRatio, &GameConstantsData::HitRatioCombat},
    {StatType::EvdRatio, &GameConstantsData::EvdRatioCombat},
    {StatType::BlkRatio, &GameConstantsData::BlkRatioCombat},
    {StatType::AtkSpeed, &GameConstantsData::AttSpdCombat},
    {StatType::DmgReduction, &GameConstantsData::DmgReductionCombat},
    {StatType::DmgReflect, &GameConstantsData::DmgReflectCombat},
    {StatType::DmgHeal, &GameConstantsData::DmgHealCombat},
};

std::int32_t StatusOf(const ItemData& item, EquipmentQuality quality) {
  if (quality == EquipmentQuality::High) return item.ItemStatusID3;
  return quality == EquipmentQuality::Mid ? item.ItemStatusID2 : item.ItemStatusID1;
}

// What the buffs of an item are worth: the values of its quality, raised by its strengthening.
struct ItemValues {
  const LogicDataManager& Data;
  std::int32_t StatusID;
  Row<ItemStrengthenData> Strengthen;  // empty: not raised

  void AddTo(OrderedMap<std::int32_t, float>& values, std::int32_t buffId) const {
    const StatType stat = Data.BuffDataStorage()->GetBuffData(buffId)->StatType;
    const float value = Data.ItemStatusDataStorage()->GetItemStatusData(StatusID)->GetStatus(stat);
    const float raise = (Strengthen ? Strengthen->StatIncrease : 0) * value;
    const float raised = value + raise;
    float& sum = values[buffId];
    sum = raised + sum;
  }
};

}  // namespace

float LogicDataManager::GetCharacterBaseStat(StatType statType, std::int32_t statusID, std::int32_t level,
                                             std::int32_t grade) const {
  const StatusData& status = *StatusDataStorage()->GetStatusData(statusID);
  if (!Growing(statType)) return FixedStat(statType, status);
  return GetCharacterBaseStat(statType, status, *CharacterLevelDataStorage()->GetCharacterLevelData(level),
                              *CharacterStrengthenDataStorage()->GetCharacterStrengthenData(grade));
}

float LogicDataManager::GetCharacterBaseStat(StatType statType, const StatusData& statusData,
                                             const CharacterLevelData& characterLevelData,
                                             const CharacterStrengthenData& characterStrengthenData) {
  const GrowingStat* growing = Growing(statType);
  if (!growing) return FixedStat(statType, statusData);
  const float constant = statusData.*growing->Constant;
  const float atLevel = constant + characterLevelData.*growing->Level * (statusData.*growing->Coefficient);
  const float atGrade = characterStrengthenData.GradeStatCoefficient * atLevel;
  return atGrade + constant * static_cast<float>(characterStrengthenData.ID);
}

float LogicDataManager::CalculateCharacterBaseCombatPower(std::int32_t characterID, std::int32_t level,
                                                          std::int32_t grade) const {
  const StatusData& status = *StatusDataStorage()->GetStatusData(characterID);
  const CharacterLevelData& levelRow = *CharacterLevelDataStorage()->GetCharacterLevelData(level);
  const CharacterStrengthenData& gradeRow = *CharacterStrengthenDataStorage()->GetCharacterStrengthenData(grade);
  const game::GameConstantsData& constants = GameConstantsDataStorage()->GameConstantsData();
  float sum = 0;
  for (const Weight& weight : kWeights) {
    float value = GetCharacterBaseStat(weight.Stat, status, levelRow, gradeRow);
    if (weight.Stat == StatType::AtkSpeed) value = value - 1.0F;  // normal speed is no strength
    sum = sum + value * (constants.*weight.Field);
  }
  return sum;
}

float LogicDataManager::CombatWeight(StatType statType) const {
  const auto* weight = std::ranges::find(kWeights, statType, &Weight::Stat);
  return weight == std::end(kWeights) ? 0 : GameConstantsDataStorage()->GameConstantsData().*weight->Field;
}

float LogicDataManager::CalculateBuffValueCombatPower(const OrderedMap<std::int32_t, float>& buffValueDict,
                                                      OrderedMap<StatType, float>* percentageStatTypes) const {
  float sum = 0;
  for (const auto& [buffId, value] : buffValueDict) {
    const Row<BuffData> buff = BuffDataStorage()->GetBuffData(buffId);
    if (buff->ValueAlgorithm == 0) {
      sum = sum + value * CombatWeight(buff->StatType);
    } else if (percentageStatTypes && Growing(buff->StatType)) {
      float& rate = (*percentageStatTypes)[buff->StatType];
      rate = value + rate;
    }
  }
  return sum;
}

float LogicDataManager::CalculateItemCombatPower(std::int32_t itemID, EquipmentQuality quality, std::int32_t grade,
                                                 std::int32_t strengthen) const {
  OrderedMap<std::int32_t, float> values;
  const ItemData& item = *ItemDataStorage()->GetItemData(itemID);
  const ItemValues add{*this, StatusOf(item, quality),
                       ItemStrengthenDataStorage()->GetItemStrengthenData(grade, strengthen)};
  for (const std::int32_t buffId : item.BuffIDList) add.AddTo(values, buffId);
  return CalculateBuffValueCombatPower(values);
}

float LogicDataManager::CalculateItemCombatPowerAndUpdateBuffValueDict(
    const protocol::ItemInfo& itemInfo, OrderedMap<std::int32_t, float>& buffValueDict) const {
  buffValueDict.Clear();
  const ItemData& item = *ItemDataStorage()->GetItemData(itemInfo.ItemID);
  ItemValues add{*this, item.ItemStatusID1, nullptr};
  if (const auto& equipment = itemInfo.Equipment) {
    add.StatusID = StatusOf(item, equipment->Quality);
    add.Strengthen = ItemStrengthenDataStorage()->GetItemStrengthenData(equipment->Grade, equipment->Strengthen);
  }
  for (const std::int32_t buffId : item.BuffIDList) add.AddTo(buffValueDict, buffId);
  if (itemInfo.Equipment) {
    for (const auto& option : itemInfo.Equipment->OptionList) {
      // Records also come from other versions of the game: an option that these tables lack gives nothing.
      if (BuffDataStorage()->GetBuffData(option->BuffID)) add.AddTo(buffValueDict, option->BuffID);
    }
  }
  return CalculateBuffValueCombatPower(buffValueDict);
}

}  // namespace game
