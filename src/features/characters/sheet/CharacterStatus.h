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

// Whether the character is shown as a member of a dungeon run, where other things count.
bool IsInDungeon(const UICharacterItemData& data);

// The character's equipment. Somebody recruited in a dungeon has brought his own.
List<Ref<Item>> WornItems(const UICharacterItemData& data);

// The value of a stat with all that counts for it: equipment, the collection, the facilities and, in a dungeon run, the
// items found there.
float GetCharacterStatusValue(const UICharacterItemData& data, StatType statType);
// The value as a text, in full or shortened ("12.3K"). It is yellow when the dungeon's items add to it.
std::string GetCharacterStatus(const UICharacterItemData& data, StatType statType, bool isContraction);
// The colour of the character's numbers: those of a common level differ from those of its own.
engine::Color StatusTint(const TempCharacterInfo& character);

}  // namespace game
