/*
 * Answers the dungeon screens' questions by joining the current run, held by Dungeon(), with the
 * static tables in Data(). Nearly everything about items goes through ItemDataOf, whose row can be
 * empty. OfferedItems and LastingItems drop such items, while DescriptionOf and
 * GetInstanceTargetCharacters use the row unchecked, so callers should pass items that came
 * through those filters.
 */
#include "features/content/dungeon/DungeonRules.h"

#include <algorithm>

#include "core/Format.h"
#include "core/Numbers.h"
#include "gamedata/Data.h"
#include "gamedata/tables/BuffData.h"
#include "gamedata/tables/InstanceItemData.h"
#include "gamedata/tables/InstanceStageData.h"
#include "model/CharacterInfoComparer.h"
#include "player/InstanceDungeonManager.h"
#include "player/UICharacterItemData.h"
#include "shell/StringBagStorage.h"

namespace game {
namespace {

using protocol::InstanceItemApplyType;
using protocol::InstanceItemnInfo;
using Target = protocol::InstanceItemTargetType;

bool IsForSome(const InstanceItemnInfo& item) { return item.ApplyType == InstanceItemApplyType::kTargetRandom; }

std::string BuffValueText(const InstanceItemData& row) {
  const auto buff = Data().BuffDataStorage()->GetBuffData(row.BuffIndex);
  // Value type 1 is stored as a fraction: 0.15 becomes 15%. Other types, and a buff without a row,
  // show the plain number.
  const bool isPercentage = buff && buff->ValueType == 1;
  return isPercentage ? ToFormatString(row.BuffValue * 100) + "%" : ToFormatString(row.BuffValue);
}

// The last digit of a target is the number of its realm or job. Blunt weapons have odd equipment types, as kHit is odd.
bool IsTarget(const TempCharacterInfo& member, Target target, bool isConsumable) {
  const int number = static_cast<int>(target) % 10;
  const auto isWithin = [target](Target first, Target last) { return first <= target && target <= last; };
  // A consumable skips the dead here, while a lasting item counts them too.
  if (target == Target::kAllLive) return !isConsumable || !Dungeon().IsDeadCharacter(member.UID());
  if (target == Target::kAllDie) return Dungeon().IsDeadCharacter(member.UID());
  // These range checks rely on the order of the enum's values, so a new target must not be placed
  // inside a range it does not belong to.
  if (isWithin(Target::kHalvenor, Target::kOutlaw)) return static_cast<int>(member.RealmType()) == number;
  if (isWithin(Target::kAttacker, Target::kHealer)) return static_cast<int>(member.JobType()) == number;
  if (isWithin(Target::kHit, Target::kCut)) return member.EquipType() % 2 == number % 2;
  // A target outside the cases above matches every member.
  return true;
}

}  // namespace

// --- The map

Row<InstanceStageData> DungeonSlot(int slotNumber) {
  const int dungeonID = Dungeon().InstanceDungeonInfo->InstanceDungeonID;
  return Data().InstanceStageDataStorage()->GetInstanceStageData(dungeonID, slotNumber);
}

int BattleNumberOf(int slotNumber) {
  int battles = 0;
  // For a battle, a camp and a battle in slots 1 to 3 the results are 1, 1 and 2: a camp repeats
  // the number of the battle before it. Slots without a row are skipped.
  for (int slot = 1; slot <= slotNumber; ++slot) {
    const auto row = DungeonSlot(slot);
    if (row && row->StageType == InstanceDungeonStageType::kStage) ++battles;
  }
  return battles;
}

// --- Items

Row<InstanceItemData> ItemDataOf(const InstanceItemnInfo& item) {
  return Data().InstanceItemDataStorage()->GetInstanceItemData(item.InstanceItemID);
}

DungeonItems OfferedItems() {
  DungeonItems items = Dungeon().InstanceDungeonInfo->InstanceItemSelectList;
  // Removes entries from the local list; the run's own list keeps them.
  std::erase_if(items, [](const auto& item) { return !ItemDataOf(*item); });
  return items;
}

DungeonItems LastingItems() {
  DungeonItems items = Dungeon().InstanceDungeonInfo->InstanceItemList;
  // The test for a missing row must come first, as the second one reads the row.
  std::erase_if(items, [](const auto& item) { return !ItemDataOf(*item) || ItemDataOf(*item)->isConsumable; });
  return items;
}

std::string DescriptionOf(const InstanceItemnInfo& item) {
  const InstanceItemData& row = *ItemDataOf(item);
  // An item without a buff has a fixed text. A buff adds its value, and a buff for a random target
  // puts the target's name before the value, so the arguments must keep this order to match the
  // text.
  if (row.BuffIndex == 0) return Texts().GetString(row.Desc);
  if (!IsForSome(item)) return Texts().GetString(row.Desc, BuffValueText(row));
  const std::string targetKey = Format("instance_item_apply_type_{0}", static_cast<int>(item.TargetType));
  return Texts().GetString(row.Desc, Texts().GetString(targetKey), BuffValueText(row));
}

// The other two apply types have the numbers of the targets kAllLive and kAllDie.
List<Ref<TempCharacterInfo>> GetInstanceTargetCharacters(const InstanceItemnInfo& item) {
  const Target target = IsForSome(item) ? item.TargetType : static_cast<Target>(item.ApplyType);
  const bool isConsumable = ItemDataOf(item)->isConsumable;
  List<Ref<TempCharacterInfo>> members = Dungeon().Members();
  std::erase_if(members, [=](const auto& member) { return !IsTarget(*member, target, isConsumable); });
  // The sort is stable, so members who compare as equal keep their order in the team.
  std::ranges::stable_sort(members, CharacterInfoComparer(CharacterSortType::kAttack, true));
  return members;
}

// --- Recruits

List<Ref<TempCharacterInfo>> OfferedRecruits() {
  List<Ref<TempCharacterInfo>> recruits;
  for (const auto& offered : Dungeon().InstanceDungeonInfo->CampCharacterSelectList) {
    // A character the manager already knows is reused, so asking again does not build it twice.
    const CampCharacter* known = Dungeon().GetInstanceCampCharacterInfos(offered->UID);
    const auto recruit = known ? known->Character : Dungeon().CreateInstanceCampCharacter(*offered);
    // The result can be shorter than the offered list, so an index into one does not fit the
    // other.
    if (recruit) recruits.push_back(recruit->TempCharacterInfo);
  }
  return recruits;
}

}  // namespace game
