#pragma once

#include <cstdint>

#include "gamedata/Table.h"

namespace game {

struct CharacterEncExpData {
  std::int32_t ID = 0;                  // the milestone's number
  std::int32_t Grade = 0;               // of the characters it is about
  std::int32_t NextGetChracterNum = 0;  // copies collected
  std::int32_t RewardEncEXP = 0;
  std::int32_t RewardPackageID = 0;  // paid when RewardEncEXP is 0

  void Read(Columns& in);
};

class CharacterEncExpDataStorage : public Table<CharacterEncExpData> {
 public:
  static constexpr TableSource kSource{"CharacterEncExpData", "characterencexpdata"};

  Row<CharacterEncExpData> GetCharacterEncExpData(std::int32_t id) const { return Find(id); }
  // A milestone of this grade only.
  Row<CharacterEncExpData> GetCharacterEncExpData(std::int32_t grade, std::int32_t level) const;
  const Dict& CharacterEncExpDataDict() const { return m_rows; }
  // The milestones of each grade, lowest first.
  const RowGroups<std::int32_t, CharacterEncExpData>& GradeLevelDict() const { return m_grades; }

 private:
  void Enter(std::int32_t id, CharacterEncExpData& row) override;
  void Finish(LoadedFrom from) override;

  RowGroups<std::int32_t, CharacterEncExpData> m_grades;
};

}  // namespace game
