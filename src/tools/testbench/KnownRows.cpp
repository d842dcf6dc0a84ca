/*
 * Each check looks an ID up in the loaded design data and throws a DataError when no suitable row
 * is found, so a bad table or log is refused before a battle is built from it. The tables have to
 * be loaded before the first lookup. The row checks share one helper, which takes the name of the
 * table's file from the storage type.
 */
#include "tools/testbench/KnownRows.h"

#include <algorithm>
#include <string_view>

#include "core/Format.h"
#include "gamedata/Data.h"
#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/CharacterLevelData.h"
#include "gamedata/tables/CharacterStrengthenData.h"
#include "gamedata/tables/GuildHuntData.h"
#include "gamedata/tables/ItemData.h"
#include "gamedata/tables/StatusData.h"
#include "player/StageManager.h"

namespace game {
namespace {

template <class Storage>
void RequireRow(bool isKnown, std::string_view what, int id) {
  if (!isKnown) throw DataError(Format("{0} has no {1} {2}", Storage::kSource.File, what, id));
}

}  // namespace

void RequireSlot(int slot) {
  // The upper bound is written out in the message, so a change of kPartySize has to be carried
  // over to it.
  if (slot < 0 || slot >= StageManager::kPartySize) throw DataError(Format("the slot {0} is outside 0 to 4", slot));
}

void RequireCharacter(int characterID) {
  RequireRow<CharacterDataStorage>(!!Data().CharacterDataStorage()->GetCharacterData(characterID), "character",
                                   characterID);
  // A character needs a row in both tables under the same ID.
  RequireRow<StatusDataStorage>(!!Data().StatusDataStorage()->GetStatusData(characterID), "character", characterID);
}

// A battle takes a lower level for 1.
void RequireLevel(int level) {
  // Level -3 is looked up as 1, but a failure would still name -3.
  const auto row = Data().CharacterLevelDataStorage()->GetCharacterLevelData(std::max(level, 1));
  RequireRow<CharacterLevelDataStorage>(!!row, "level", level);
}

void RequireGrade(int grade) {
  const auto row = Data().CharacterStrengthenDataStorage()->GetCharacterStrengthenData(grade);
  RequireRow<CharacterStrengthenDataStorage>(!!row, "grade", grade);
}

void RequireEquipment(int itemID) {
  const auto row = Data().ItemDataStorage()->GetItemData(itemID);
  // An item of another category is refused with the same words as an unknown one.
  RequireRow<ItemDataStorage>(row && row->MainCategory == ItemData::MainCategoryType::Equipment, "equipment", itemID);
}

void RequireHunt(int huntID) {
  RequireRow<GuildHuntDataStorage>(Data().GuildHuntDataStorage()->GuildHuntDataDict().Contains(huntID), "hunt", huntID);
}

}  // namespace game
