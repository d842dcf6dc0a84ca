/*
 * Reads, for each grade, the materials a character needs to rise and what a revert gives back.
 */
#include "gamedata/tables/CharacterStrengthenData.h"

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void CharacterStrengthenData::Read(Columns& in) {
  in.Id(ID);
  in("LevelLimit", LevelLimit);
  in("GradeStatCoefficient", GradeStatCoefficient);
  in("NextGrade", NextGrade);
  // The first set has no number in this column's name, though its other columns end in 1.
  in("MaterialGrade", MaterialGrade);
  in("MaterialSameness1", MaterialSameness1);
  in("MaterialNum1", MaterialNum1);
  in("ReturnCharacterNum1", ReturnCharacterNum1);
  // The second set has no counterpart to this column.
  in("ReturnFactionNum1", ReturnFactionNum1);
  in("MaterialGrade2", MaterialGrade2);
  in("MaterialSameness2", MaterialSameness2);
  in("MaterialNum2", MaterialNum2);
  in("ReturnCharacterNum2", ReturnCharacterNum2);
}

ADD_LOAD_STEPS(CharacterStrengthenDataStorage);

}  // namespace game
