#pragma once

#include <cstdint>

#include "gamedata/Table.h"

namespace game {

struct CharacterStrengthenData {
  std::int32_t ID = 0;  // the grade
  std::int32_t LevelLimit = 0;
  float GradeStatCoefficient = 0;  // factor of the base stats
  std::int32_t NextGrade = 0;
  std::int32_t MaterialGrade = 0;  // characters with a realm need the first set of materials
  bool MaterialSameness1 = false;  // only copies of the character itself
  std::int32_t MaterialNum1 = 0;
  std::int32_t ReturnCharacterNum1 = 0;  // what a revert gives back
  std::int32_t ReturnFactionNum1 = 0;
  std::int32_t MaterialGrade2 = 0;  // characters without a realm need the second
  bool MaterialSameness2 = false;
  std::int32_t MaterialNum2 = 0;
  std::int32_t ReturnCharacterNum2 = 0;

  void Read(Columns& in);
};

class CharacterStrengthenDataStorage : public Table<CharacterStrengthenData> {
 public:
  static constexpr TableSource kSource{"CharacterStrengthenDataModified", "characterstrengthendata"};

  Row<CharacterStrengthenData> GetCharacterStrengthenData(std::int32_t grade) const { return Find(grade); }
  const Dict& CharacterStrengthenDataDict() const { return m_rows; }
};

}  // namespace game
