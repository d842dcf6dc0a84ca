/*
 * Works out a stat from the character's base value and four sources of bonuses, and turns it into
 * text. Each source is summed into a Bonus with a rate and a flat part; the flat parts join the
 * base, and the rates together scale the result. The type of the data object tells whether the
 * character is in a dungeon run, which decides whose equipment is looked up and whether the
 * dungeon's items count.
 */
#include "features/characters/sheet/CharacterStatus.h"

#include "core/Format.h"
#include "core/Numbers.h"
#include "gamedata/Data.h"
#include "gamedata/Stats.h"
#include "gamedata/tables/BuffData.h"
#include "gamedata/tables/CharacterData.h"
#include "player/ClientDataManager.h"
#include "player/InstanceDungeonManager.h"
#include "player/UICharacterItemData.h"

namespace game {
namespace {

// What one source adds to a stat.
struct Bonus {
  // A fraction that is added to 1, so 0.1 means ten percent more.
  float Rate = 0;
  float Flat = 0;
  // Set by any matching buff, even one whose value is 0, so it tells that the source has a say in
  // the stat and not how much it adds.
  bool IsAny = false;
};

void Add(Bonus& bonus, const BuffAmounts& buffs, StatType statType) {
  for (const auto& [buffID, value] : buffs) {
    const auto buff = Data().BuffDataStorage()->GetBuffData(buffID);
    // Buffs without a data row and those for other stats are passed over. For the rest, a
    // ValueAlgorithm of 0 makes the value flat and any other makes it a rate.
    if (!buff || buff->StatType != statType) continue;
    (buff->ValueAlgorithm != 0 ? bonus.Rate : bonus.Flat) += value;
    bonus.IsAny = true;
  }
}

Bonus BonusOf(const BuffAmounts& buffs, StatType statType) {
  Bonus bonus;
  Add(bonus, buffs, statType);
  return bonus;
}

Bonus OfEquipment(const UICharacterItemData& data, StatType statType) {
  Bonus bonus;
  for (const auto& item : WornItems(data)) Add(bonus, item->BuffValueDict, statType);
  return bonus;
}

Bonus OfDungeonItems(const UICharacterItemData& data, StatType statType) {
  if (!IsInDungeon(data)) return {};
  return BonusOf(InstanceDungeonManager::Instance()->GetInstanceDungeonItemBuffDict(data.CharacterData, 0), statType);
}

}  // namespace

bool IsInDungeon(const UICharacterItemData& data) {
  return dynamic_cast<const UIInstanceCharacterItemData*>(&data) != nullptr;
}

List<Ref<Item>> WornItems(const UICharacterItemData& data) {
  const std::string& uid = data.TempCharacterInfo->UID();
  const auto* camp =
      IsInDungeon(data) ? InstanceDungeonManager::Instance()->GetInstanceCampCharacterInfos(uid) : nullptr;
  // A dungeon member without a camp record falls back on the player's items, just like a character
  // outside a run.
  return camp ? camp->Equipment : Player().GetEquipItem(uid);
}

float GetCharacterStatusValue(const UICharacterItemData& data, StatType statType) {
  const TempCharacterInfo& character = *data.TempCharacterInfo;
  const Bonus equipment = OfEquipment(data, statType);
  const Bonus collection = BonusOf(Player().EncyclopediaBuffValueDict, statType);
  const Bonus facility = BonusOf(Player().GetFacilityBuffDict(data.CharacterData->Job), statType);
  const Bonus dungeon = OfDungeonItems(data, statType);
  const float base =
      Data().GetCharacterBaseStat(statType, data.CharacterData->ID, character.Level(), character.Grade());
  // Rates add up and do not compound. A base of 100 with 20 flat and rates of 0.1 and 0.2 gives
  // 1.3 * 120 = 156, where compounding would give 158.4.
  return (1 + equipment.Rate + collection.Rate + facility.Rate + dungeon.Rate) *
         (base + equipment.Flat + collection.Flat + facility.Flat + dungeon.Flat);
}

std::string GetCharacterStatus(const UICharacterItemData& data, StatType statType, bool isContraction) {
  const float value = GetCharacterStatusValue(data, statType);
  // Percent stats are kept as fractions, so 0.25 reads 25.0%. They take this form whether or not
  // isContraction is set.
  const std::string text = BuffDataStorage::IsPercentStat(statType) ? Format("{0:F1}%", value * 100)
                           : isContraction                          ? ToFormatString(ToInt(value))
                                                                    : Format("{0:N0}", value);
  return OfDungeonItems(data, statType).IsAny ? Format("<color=#FFFF00>{0}</color>", text) : text;
}

engine::Color StatusTint(const TempCharacterInfo& character) {
  return character.IsLevelSyncCharacter ? engine::Color{0, 255, 255, 255} : engine::Color{};
}

}  // namespace game
