#pragma once

#include <array>
#include <cstdint>
#include <string>

#include "gamedata/Table.h"

namespace game {

class LogicDataManager;

// An enemy of a stage, or a fixed ally.
struct StageMonsterData {
  std::int32_t CharacterID = 0;
  std::int32_t Grade = 0;
  std::int32_t Level = 0;
  std::int32_t WeaponID = 0;  // item ids, 0: none
  std::int32_t ArmorID = 0;
  std::int32_t GlovesID = 0;
  std::int32_t BootsID = 0;
  std::int32_t Accessory1ID = 0;
  std::int32_t Accessory2ID = 0;
  std::int32_t CombatPower = 0;  // as equipped; only a login computes it
  std::string UID;               // names an enemy within a dungeon run; empty in the table

  std::array<std::int32_t, 6> EquipmentIDs() const {
    return {WeaponID, ArmorID, GlovesID, BootsID, Accessory1ID, Accessory2ID};
  }

  void Read(Columns& in);
  void CalculatedCombatPower(const LogicDataManager& data);
};

class StageMonsterDataStorage : public Table<StageMonsterData> {
 public:
  static constexpr TableSource kSource{"StageMonsterDataModified", "stagemonsterdata"};

  explicit StageMonsterDataStorage(const LogicDataManager& data) : m_data(data) {}

  Row<StageMonsterData> GetStageMonsterData(std::int32_t id) const { return Find(id); }
  // The same grade and level as another character, with equipment of its own.
  StageMonsterData GetInstanceStageMonsterData(const StageMonsterData& stageMonsterData, std::int32_t characterID,
                                               std::int32_t weaponID, std::int32_t armorID, std::int32_t glovesID,
                                               std::int32_t bootsID, std::int32_t accessory1ID,
                                               std::int32_t accessory2ID) const;
  const Dict& StageMonsterDataDict() const { return m_rows; }

 private:
  void ReadRow(std::int32_t id, Columns& in) override;
  void Finish(LoadedFrom from) override;

  const LogicDataManager& m_data;
};

}  // namespace game
