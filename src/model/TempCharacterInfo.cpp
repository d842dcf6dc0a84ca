/*
 * Computes a character's combat power on demand, in one version for normal play and one for the
 * dungeon, and caches each behind its own stale flag. Both start from the same calculation over
 * level, grade, items, collection and facility buffs; the dungeon version may use other items and
 * adds the buffs of the run. Everything about the player is read through Model() and everything
 * about the design through Tables(), so the tables must be loaded before a power is asked for.
 */
#include "model/TempCharacterInfo.h"

#include "gamedata/LogicDataManager.h"
#include "gamedata/tables/BuffData.h"
#include "gamedata/tables/CharacterData.h"
#include "model/CombatPower.h"
#include "model/Item.h"
#include "model/ModelServices.h"

namespace game {
namespace {

const LogicDataManager& Tables() { return *LogicDataManager::Instance(); }

float CombatPowerWith(const TempCharacterInfo& info, const List<Ref<Item>>& items) {
  return CombatPowerOf(Tables(), {.CharacterID = info.DataID(),
                                  .Level = info.Level(),
                                  .Grade = info.Grade(),
                                  .Equipment = items,
                                  .CollectionBuffs = Model().CollectionBuffs(),
                                  .FacilityBuffs = Model().FacilityBuffs(info.JobType())});
}

List<Ref<Item>> DungeonItems(const TempCharacterInfo& info) {
  // A character recruited in the run wears what the run gave it; any other wears the player's
  // equipment.
  return Model().IsCampCharacter(info.UID()) ? Model().CampCharacterItems(info.UID())
                                             : Model().EquippedItems(info.UID());
}

float FlatSum(const BuffAmounts& amounts, StatType stat) {
  float sum = 0;
  for (const auto& [buffId, amount] : amounts) {
    const auto row = Tables().BuffDataStorage()->GetBuffData(buffId);
    // Only buffs with algorithm 0 count as flat amounts; other algorithms and ids without a row
    // are skipped.
    if (row && row->StatType == stat && row->ValueAlgorithm == 0) sum += amount;
  }
  return sum;
}

}  // namespace

Row<CharacterData> TempCharacterInfo::LogicData() const {
  return Tables().CharacterDataStorage()->GetCharacterData(DataID());
}

int TempCharacterInfo::Level() const { return IsLevelSyncCharacter ? Model().SyncLevel() : GameCharacterInfo->Level; }

void TempCharacterInfo::SetLevel(int level) {
  // A level-synced character stores this level, but Level() goes on returning the common one.
  GameCharacterInfo->Level = level;
  MarkCombatPowerStale();
}

void TempCharacterInfo::SetGrade(int grade) {
  GameCharacterInfo->Grade = grade;
  MarkCombatPowerStale();
}

RealmType TempCharacterInfo::RealmType() const {
  const auto row = LogicData();
  // The member function hides the enum of the same name, hence the game:: prefix.
  return row ? row->Realm : game::RealmType::None;
}

JobType TempCharacterInfo::JobType() const {
  const auto row = LogicData();
  return row ? row->Job : game::JobType::None;
}

int TempCharacterInfo::EquipType() const {
  const auto row = LogicData();
  return row ? row->EquipType : 0;
}

// The caches cannot notice a change in equipment, bonuses or the common level, so whoever changes
// one of these must call this.
void TempCharacterInfo::MarkCombatPowerStale() {
  m_needUpdateCombatPower = true;
  m_needUpdateInstanceDungeonCombatPower = true;
}

float TempCharacterInfo::CombatPower() const {
  return m_needUpdateCombatPower ? CalculateCombatPower() : m_combatPower;
}

float TempCharacterInfo::InstanceDungeonCombatPower() const {
  return m_needUpdateInstanceDungeonCombatPower ? CalculateInstanceDungeonCombatPower(-1)
                                                : m_instanceDungeonCombatPower;
}

void TempCharacterInfo::SetInstanceCombatPower(float value) {
  // This replaces the normal power only, and lasts until the character is next marked stale.
  m_combatPower = value;
  m_needUpdateCombatPower = false;
}

float TempCharacterInfo::CalculateCombatPower() const {
  m_combatPower = LogicData() ? CombatPowerWith(*this, Model().EquippedItems(UID())) : 0.0F;
  m_needUpdateCombatPower = false;
  return m_combatPower;
}

float TempCharacterInfo::CalculateInstanceDungeonCombatPower(int assignIndex) const {
  m_instanceDungeonCombatPower = 0;
  // Cleared before the early return, so that a character without a row is settled at 0 and not
  // calculated again on every call.
  m_needUpdateInstanceDungeonCombatPower = false;
  const auto row = LogicData();
  if (!row) return 0;
  const auto items = DungeonItems(*this);
  OrderedMap<StatType, float> rates;
  float power = CombatPowerWith(*this, items);
  // The call also fills rates with the percentage bonuses per stat, which the loop below turns
  // into power. They are kept apart because a percentage is worth nothing until the flat stat it
  // applies to is known.
  power += Tables().CalculateBuffValueCombatPower(Model().DungeonItemBuffs(*row, LineOfSlot(assignIndex)), &rates);
  for (const auto& [stat, rate] : rates) {
    const float flat = CalculateCharacterStatusWithoutPercentage(stat, *row, Level(), Grade(), row->Job, items);
    // A rate of 0.1 on a flat stat of 200 with a weight of 2 adds 40.
    power += rate * flat * Tables().CombatWeight(stat);
  }
  // The cache does not record the slot: InstanceDungeonCombatPower() returns the result for the
  // slot calculated last until it is marked stale.
  return m_instanceDungeonCombatPower = power;
}

bool IsKnownCharacter(const Ref<protocol::GameCharacterInfo>& character) {
  return !!Tables().CharacterDataStorage()->GetCharacterData(character->DataID);
}

float CalculateCharacterStatusWithoutPercentage(StatType stat, const CharacterData& character, int level, int grade,
                                                JobType job, const List<Ref<Item>>& items) {
  float fromItems = 0;
  for (const auto& item : items) fromItems += FlatSum(item->BuffValueDict, stat);
  return fromItems + Tables().GetCharacterBaseStat(stat, character.ID, level, grade) +
         FlatSum(Model().CollectionBuffs(), stat) + FlatSum(Model().FacilityBuffs(job), stat) +
         FlatSum(Model().DungeonItemBuffs(character, 0), stat);
}

}  // namespace game
