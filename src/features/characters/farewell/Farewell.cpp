/*
 * Picks the characters for each farewell action from the player's list and works out what a reset
 * or a revert returns. Dismissal and reset filter a copy of the list without level-synced
 * characters; revert groups the whole list by DataID and offers the spare copies. The level costs
 * are summed by CalculateCharacterLevelUpResource, and ResetReturnOf turns them into items and
 * adds the equipment.
 */
#include "features/characters/farewell/Farewell.h"

#include <algorithm>

#include "core/OrderedMap.h"
#include "core/Records.h"
#include "gamedata/Data.h"
#include "gamedata/RevertRules.h"
#include "gamedata/tables/CharacterLevelData.h"
#include "model/CharacterInfoComparer.h"
#include "model/ItemFactory.h"
#include "player/ClientDataManager.h"
#include "player/LocalChanges.h"

namespace game {
namespace {

using Characters = List<Ref<TempCharacterInfo>>;

Row<CharacterData> RowOf(const TempCharacterInfo& character) {
  return Data().CharacterDataStorage()->GetCharacterData(character.DataID());
}

Characters NotSynced() {
  // A copy: the erasing here and the sorting in ResetCandidates leave the player's own list alone.
  Characters characters = Player().TempCharacterInfos;
  std::erase_if(characters, [](const auto& character) { return character->IsLevelSyncCharacter; });
  return characters;
}

bool IsRevertable(const TempCharacterInfo& character) {
  const auto row = RowOf(character);
  // A character with levels must be reset to level 1 before its grade can be reverted.
  return row && IsRevertableGrade(*row, character.Grade()) && character.Level() == 1;
}

}  // namespace

Characters DismissCandidates() {
  Characters characters = NotSynced();
  std::erase_if(characters, [](const auto& character) { return character->Grade() != GradeEnum::kNormal; });
  return characters;
}

Characters ResetCandidates() {
  Characters characters = NotSynced();
  std::erase_if(characters, [](const auto& character) { return character->Level() < 2; });
  std::ranges::sort(characters, CharacterInfoComparer(CharacterSortType::kLevel));
  return characters;
}

Characters RevertCandidates() {
  // The sort by grade settles which copy comes first in each group, and the first one is kept.
  SortCharacters(CharacterInfoComparer(CharacterSortType::kGrade));
  OrderedMap<int, Characters> kinds;
  for (const auto& character : Player().TempCharacterInfos) kinds[character->DataID()].push_back(character);
  Characters spares;
  for (const auto& [id, copies] : kinds) {
    // Starts at the second copy: of three copies the first is kept and the other two are tested,
    // and a single copy yields nothing. A group has at least one member, so begin() + 1 is valid.
    std::copy_if(copies.begin() + 1, copies.end(), std::back_inserter(spares),
                 [](const auto& copy) { return IsRevertable(*copy); });
  }
  return spares;
}

// --- What comes back

List<Ref<protocol::ItemInfo>> CalculateCharacterLevelUpResource(int startLevel, int endLevel) {
  List<Ref<protocol::ItemInfo>> items;
  const auto add = [&items](int itemID, int count) {
    if (count > 0) FindOrAdd(items, &protocol::ItemInfo::ItemID, itemID)->Count += count;
  };
  // The row of a level holds the cost of leaving it, so endLevel is left out: from 1 to 4 the rows
  // 1, 2 and 3 are added up, and from 1 to 1 nothing.
  for (int level = startLevel; level < endLevel; ++level) {
    const auto row = Data().CharacterLevelDataStorage()->GetCharacterLevelData(level);
    add(ItemID::CharacterEXP, row->ExpConsume);
    add(ItemID::Gold, row->CoinConsume);
    add(ItemID::GrowthPill, row->PillConsume);
  }
  return items;
}

List<Ref<Item>> ResetReturnOf(const TempCharacterInfo& character) {
  List<Ref<Item>> items;
  for (const auto& cost : CalculateCharacterLevelUpResource(1, character.Level())) {
    items.push_back(ItemFactory::Create(cost));
  }
  Append(items, Player().GetEquipItem(character.UID()));
  return items;
}

Ref<protocol::RewardResultInfo> RevertPreviewOf(const TempCharacterInfo& character) {
  const auto grade = Data().CharacterStrengthenDataStorage()->GetCharacterStrengthenData(character.Grade());
  const RevertReturn returned = RevertReturnOf(*RowOf(character), *grade, Player().GameConstants());
  const auto preview = MakeRef<protocol::RewardResultInfo>();
  for (int i = 0; i < returned.Copies; ++i) {
    preview->CharacterInfos.push_back(
        MakeRef(protocol::GameCharacterInfo{.DataID = character.DataID(), .Grade = kRevertedGrade, .Level = 1}));
  }
  // Without realm items ItemInfos stays as it was made, instead of holding an entry with the count
  // 0.
  if (returned.RealmItems != 0) {
    preview->ItemInfos = {MakeRef(protocol::ItemInfo{.ItemID = returned.RealmItemID, .Count = returned.RealmItems})};
  }
  return preview;
}

}  // namespace game
