/*
 * Turns a stage's monster row into a character by copying its id, grade and level; its combat
 * power is calculated when first asked for.
 */
#include "model/MonsterCharacter.h"

#include "gamedata/tables/StageMonsterData.h"
#include "model/TempCharacterInfo.h"

namespace game {

Ref<TempCharacterInfo> CharacterOf(const StageMonsterData& monster) {
  auto character = MakeRef<TempCharacterInfo>();
  character->CharacterType = CharacterType::Monster;
  character->SetDataID(monster.CharacterID);
  character->SetGrade(monster.Grade);
  character->SetLevel(monster.Level);
  return character;
}

}  // namespace game
