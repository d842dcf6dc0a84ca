/*
 * Describes the arena rewards and their table, which offers two ways in: by id, limited to the
 * normal arena, and by arena and rank, for both arenas. Both give pointers to the table's own
 * rows.
 */
#pragma once

#include <cstdint>

#include "core/OrderedMap.h"
#include "gamedata/Table.h"

namespace game {

struct ArenaNormalRewardData {
  std::int32_t ArenaID = 0;       // 1 normal, 2 global; others are left out
  std::int32_t GroupRankMin = 0;  // best rank
  // Inclusive, and the larger number of the two: a band of ranks 11 to 50 has 50 here.
  std::int32_t GroupRankMax = 0;  // worst rank
  std::int32_t DailyRewardPackageID = 0;
  std::int32_t SeasonRewardPackageID = 0;

  void Read(Columns& in);
};

class ArenaNormalRewardDataStorage : public Table<ArenaNormalRewardData> {
 public:
  static constexpr TableSource kSource{"ArenaNormalRewardData", ""};

  // Of the normal arena only.
  Row<ArenaNormalRewardData> GetArenaNormalRewardData(std::int32_t id) const { return FindIn(m_normal, id); }
  // Null when the arena is neither 1 nor 2, or when no band holds the rank.
  Row<ArenaNormalRewardData> GetArenaRewardDataByRank(std::int32_t arenaID, std::int32_t rank) const;
  const OrderedMap<std::int32_t, Row<ArenaNormalRewardData>>& ArenaNormalRewardDataDict() const { return m_normal; }

 private:
  void Enter(std::int32_t id, ArenaNormalRewardData& row) override;

  OrderedMap<std::int32_t, Row<ArenaNormalRewardData>> m_normal;
};

}  // namespace game
