#pragma once

#include <string>

#include "core/List.h"
#include "core/Ref.h"
#include "engine/Color.h"
#include "gamedata/Enums.h"
#include "model/Item.h"

namespace game {

struct UICharacterItemData;
class TempCharacterInfo;

// Whether it is shown as a member of a dungeon run, where other things count.
bool IsInDungeon(const UICharacterItemData& data);

// What it wears; somebody recruited in a dungeon has brought things of his own.
List<Ref<Item>> WornItems(const UICharacterItemData& data);

// What a stat of a character is worth with all that counts for it: what it wears, the collection, the facilities and,
// in a dungeon run, the items found there.
float GetCharacterStatusValue(const UICharacterItemData& data, StatType statType);
// The same for a screen, in full or shortened ("12.3K"); yellow when the dungeon's items add to it.
std::string GetCharacterStatus(const UICharacterItemData& data, StatType statType, bool isContraction);
// The colour of its numbers, which tells those of a common level from its own.
engine::Color StatusTint(const TempCharacterInfo& character);

}  // namespace game
