/*
 * Ties a condition, such as a cleared chapter stage, to the package an idle battle pays. A single
 * row is reached by id, while the search by condition and reward type gives each row that fits.
 */
#pragma once

#include <cstdint>

#include "core/List.h"
#include "gamedata/Enums.h"
#include "gamedata/Table.h"

namespace game {

struct AutoBattleRewardData {
  std::int32_t AutoBattleID = 0;
  game::AutoBattleConditionType ConditionType{};
  // Compared for equality: a search for 12 does not fall back to a row for 10.
  std::int32_t ConditionIndex = 0;  // Chapter: the last cleared stage
  game::AutoBattleRewardType RewardType{};
  std::int32_t PackageIndex = 0;  // what it pays

  void Read(Columns& in);
};

class AutoBattleRewardDataStorage : public Table<AutoBattleRewardData> {
 public:
  static constexpr TableSource kSource{"AutoBattleRewardData", "autobattlerewarddata"};

  // Builds a new list on each call; it is empty when nothing matches.
  List<Row<AutoBattleRewardData>> GetAutoBattleRewardData(AutoBattleConditionType conditionType,
                                                          std::int32_t conditionIndex,
                                                          AutoBattleRewardType rewardType) const;
  const Dict& AutoBattleRewardDataDict() const { return m_rows; }
};

}  // namespace game
