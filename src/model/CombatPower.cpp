/*
 * Adds up a character's combat power from its base value, its equipment and two sets of buffs. The
 * sum stays a float; rounding is left to the caller.
 */
#include "model/CombatPower.h"

#include "gamedata/LogicDataManager.h"
#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/CharacterLevelData.h"
#include "gamedata/tables/CharacterStrengthenData.h"
#include "gamedata/tables/StatusData.h"
#include "model/Item.h"

namespace game {
namespace {

// Previews and foreign records may name a character, a level or a grade that the tables lack: those have no power.
float BaseCombatPower(const LogicDataManager& data, int characterID, int level, int grade) {
  // All four rows are looked up before the calculation, which runs only if none is missing. An
  // unknown character still gets the power of its equipment and buffs, as only this part becomes
  // 0.
  const bool isKnown = data.CharacterDataStorage()->GetCharacterData(characterID) &&
                       data.StatusDataStorage()->GetStatusData(characterID) &&
                       data.CharacterLevelDataStorage()->GetCharacterLevelData(level) &&
                       data.CharacterStrengthenDataStorage()->GetCharacterStrengthenData(grade);
  return isKnown ? data.CalculateCharacterBaseCombatPower(characterID, level, grade) : 0.0F;
}

}  // namespace

float CombatPowerOf(const LogicDataManager& data, const CombatPowerSources& sources) {
  float power = BaseCombatPower(data, sources.CharacterID, sources.Level, sources.Grade);
  // Each item brings a power that is already worked out. The list must not hold empty references.
  for (const auto& item : sources.Equipment) power += item->CombatPower;
  power += data.CalculateBuffValueCombatPower(sources.CollectionBuffs);
  power += data.CalculateBuffValueCombatPower(sources.FacilityBuffs);
  return power;
}

}  // namespace game
