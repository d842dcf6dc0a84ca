#pragma once

#include <cstdint>

#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/CharacterStrengthenData.h"

namespace game {

// What a character uses up to rise by one grade. The materials are always of its own realm.
struct MaterialRule {
  std::int32_t Grade = 0;
  std::int32_t Count = 0;
  bool IsSameCharacter = false;
};

// `grade` is the row of the character's current grade. Characters without a realm have materials of their own.
inline MaterialRule MaterialRuleOf(const CharacterStrengthenData& grade, const CharacterData& character) {
  return character.Realm == RealmType::None
             ? MaterialRule{grade.MaterialGrade2, grade.MaterialNum2, grade.MaterialSameness2}
             : MaterialRule{grade.MaterialGrade, grade.MaterialNum1, grade.MaterialSameness1};
}

}  // namespace game
