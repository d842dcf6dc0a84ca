/*
 * Fills arena reward rows from their columns and finds the row whose rank band holds a given rank.
 * Enter also indexes the rows of arena 1 by id, while the rank search walks the whole table.
 */
#include "gamedata/tables/ArenaNormalRewardData.h"

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void ArenaNormalRewardData::Read(Columns& in) {
  in("ArenaID", ArenaID);
  in("GroupRankMin", GroupRankMin);
  in("GroupRankMax", GroupRankMax);
  in("DailyRewardPackageID", DailyRewardPackageID);
  in("SeasonRewardPackageID", SeasonRewardPackageID);
}

Row<ArenaNormalRewardData> ArenaNormalRewardDataStorage::GetArenaRewardDataByRank(std::int32_t arenaID,
                                                                                  std::int32_t rank) const {
  if (arenaID != 1 && arenaID != 2) return nullptr;
  // Both ends of a band count: with bands 1 to 10 and 11 to 50, rank 10 takes the first. Where
  // bands overlap, the row met first wins.
  for (const auto& [id, row] : m_rows) {
    if (row.ArenaID == arenaID && row.GroupRankMin <= rank && rank <= row.GroupRankMax) return &row;
  }
  return nullptr;
}

void ArenaNormalRewardDataStorage::Enter(std::int32_t id, ArenaNormalRewardData& row) {
  // The index keeps the row's address, not a copy, so the row must stay where it is.
  if (row.ArenaID == 1) m_normal.Add(id, &row);
}

ADD_LOAD_STEPS(ArenaNormalRewardDataStorage);

}  // namespace game
