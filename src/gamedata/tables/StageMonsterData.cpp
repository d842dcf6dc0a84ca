/*
 * Loads the enemies and fixed allies of stages and works out their combat power from character,
 * grade, level and equipment. Rows pass through ReadRow, which drops the empty places, and Finish
 * fills in the power once the table is loaded. GetInstanceStageMonsterData builds further monsters
 * from a given one and runs the same calculation on them.
 */
#include "gamedata/tables/StageMonsterData.h"

#include "core/Format.h"
#include "core/Numbers.h"
#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"
#include "gamedata/LogicDataManager.h"
#include "protocol/core/Records.h"

namespace game {

// CombatPower and UID are not read from columns: the power stays 0 until CalculatedCombatPower
// runs.
void StageMonsterData::Read(Columns& in) {
  in("CharacterID", CharacterID);
  in("Grade", Grade);
  in("Level", Level);
  in("WeaponID", WeaponID);
  in("ArmorID", ArmorID);
  in("GlovesID", GlovesID);
  in("BootsID", BootsID);
  in("Accessory1ID", Accessory1ID);
  in("Accessory2ID", Accessory2ID);
}

void StageMonsterData::CalculatedCombatPower(const LogicDataManager& data) {
  // The parts are added as floats and rounded once at the end, so that the rounding errors of
  // single items do not pile up.
  float power = data.CalculateCharacterBaseCombatPower(CharacterID, Level, Grade);
  for (const std::int32_t item : EquipmentIDs()) {
    // A row names only item ids, so each piece counts at Low quality with 0 for the last two
    // arguments.
    if (item != 0) power = power + data.CalculateItemCombatPower(item, protocol::EquipmentQuality::Low, 0, 0);
  }
  CombatPower = RoundHalfEven(power);
}

StageMonsterData StageMonsterDataStorage::GetInstanceStageMonsterData(const StageMonsterData& stageMonsterData,
                                                                      std::int32_t characterID, std::int32_t weaponID,
                                                                      std::int32_t armorID, std::int32_t glovesID,
                                                                      std::int32_t bootsID, std::int32_t accessory1ID,
                                                                      std::int32_t accessory2ID) const {
  // UID is left empty here, and the power of the given monster is not taken over, since character
  // and equipment differ.
  StageMonsterData monster{.CharacterID = characterID,
                           .Grade = stageMonsterData.Grade,
                           .Level = stageMonsterData.Level,
                           .WeaponID = weaponID,
                           .ArmorID = armorID,
                           .GlovesID = glovesID,
                           .BootsID = bootsID,
                           .Accessory1ID = accessory1ID,
                           .Accessory2ID = accessory2ID};
  monster.CalculatedCombatPower(m_data);
  return monster;
}

// Rows without a character are places kept free.
void StageMonsterDataStorage::ReadRow(std::int32_t id, Columns& in) {
  // A skipped row does not reach m_rows through here, so Finish is not asked for the power of
  // character 0.
  if (in.Get<std::int32_t>("CharacterID") != 0) Table::ReadRow(id, in);
}

void StageMonsterDataStorage::Finish(LoadedFrom from) {
  if (from != LoadedFrom::kRecordSets) return;  // the tables that this needs may be missing otherwise
  for (auto& [id, row] : m_rows) {
    // The error is caught for each row so that the message can name the row and the values that
    // led to the failed lookup. The first such row ends the loading step with a DataError.
    try {
      row.CalculatedCombatPower(m_data);
    } catch (const AbsentError& error) {
      throw DataError(Format("row {0}, combat power of character {1} with grade {2} and level {3}: {4}", id,
                             row.CharacterID, row.Grade, row.Level, error.what()));
    }
  }
}

ADD_LOAD_STEPS(StageMonsterDataStorage);

}  // namespace game
