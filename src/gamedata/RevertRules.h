#pragma once

#include <cstdint>

#include "gamedata/Enums.h"
#include "gamedata/tables/CharacterData.h"
#include "gamedata/tables/CharacterStrengthenData.h"
#include "gamedata/tables/GameConstantsData.h"

// The grade revert, as both the client's preview and the server count it.
namespace game {

// The grade of a reverted character, and of the copies that come back with it.
constexpr std::int32_t kRevertedGrade = GradeEnum::kHeroicPlus;

inline bool IsRevertableGrade(const CharacterData& character, std::int32_t grade) {
  return character.Grade == GradeEnum::kHeroic && grade > kRevertedGrade && grade < GradeEnum::kTranscendence;
}

struct RevertReturn {
  std::int32_t Copies = 0;
  std::int32_t RealmItemID = 0;
  std::int32_t RealmItems = 0;
};

inline RevertReturn RevertReturnOf(const CharacterData& character, const CharacterStrengthenData& grade,
                                   const GameConstantsData& constants) {
  if (character.Realm == RealmType::None) return {.Copies = grade.ReturnCharacterNum2};
  return {.Copies = grade.ReturnCharacterNum1,
          .RealmItemID = constants.RevertCharacterReturnItem1 + static_cast<std::int32_t>(character.Realm) - 1,
          .RealmItems = grade.ReturnFactionNum1};
}

}  // namespace game
