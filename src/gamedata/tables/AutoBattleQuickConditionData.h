#pragma once

#include <cstdint>

#include "gamedata/Enums.h"
#include "gamedata/Table.h"

namespace game {

// Each row that the player meets grants one quick idle reward a day.
struct AutoBattleQuickConditionData {
  std::int32_t id = 0;
  game::AutoBattleQuickConditionType ConditionType{};
  std::int32_t ConditionIndex = 0;  // the level to reach

  void Read(Columns& in);
};

class AutoBattleQuickConditionDataStorage : public Table<AutoBattleQuickConditionData> {
 public:
  static constexpr TableSource kSource{"AutoBattleQuickConditionData", "autobattlequickconditiondata"};

  Row<AutoBattleQuickConditionData> GetAutoBattleQuickConditionData(std::int32_t id) const { return Find(id); }
  const Dict& AutoBattleQuickConditionDataDict() const { return m_rows; }

 private:
  void Finish(LoadedFrom from) override { SortAfterLogin(from); }
};

}  // namespace game
