#pragma once

#include "core/List.h"
#include "core/Ref.h"
#include "gamedata/MaterialRule.h"
#include "model/Item.h"
#include "model/TempCharacterInfo.h"

namespace game {

using CharacterList = List<Ref<TempCharacterInfo>>;

// One character that rises by a grade, and those that it uses up.
struct Strengthening {
  Ref<TempCharacterInfo> Target;
  CharacterList Materials = {};
};

Row<CharacterStrengthenData> GradeRowOf(int grade);
MaterialRule MaterialRuleOf(const TempCharacterInfo& target);
bool IsMaterialFor(const TempCharacterInfo& candidate, const TempCharacterInfo& target);
// Whether the character has the highest grade that its born grade allows.
bool IsAtHighestGrade(const TempCharacterInfo& character);
bool OwnsMaterialsFor(const TempCharacterInfo& target);

List<Text> UidsOf(const CharacterList& characters);
// What the materials wear. It comes off when they are used up, and the reward popup shows it.
List<Ref<Item>> EquipmentOfMaterials(const List<Strengthening>& strengthenings);

// --- What the player is warned of
// The materials that were born heroic, where any character of the realm would do.
CharacterList PreciousMaterialsOf(const Strengthening& strengthening);
// The best other copy of the target, if it already has the grade that the target is about to reach. Low grades and
// characters born below heroic get no such warning.
Ref<TempCharacterInfo> HigherCopyOf(const TempCharacterInfo& target);

}  // namespace game
