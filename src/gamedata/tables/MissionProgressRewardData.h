/*
 * Keeps the packages given for mission points, by row id. The row does not hold that id, and Type
 * alone does not identify a row, since daily and weekly rewards share the table.
 */
#pragma once

#include <cstdint>

#include "gamedata/Table.h"

namespace game {

struct MissionProgressRewardData {
  std::int32_t Type = 0;  // 1 daily, 2 weekly
  std::int32_t ProgressPoint = 0;
  std::int32_t PackageIndex = 0;

  void Read(Columns& in);
};

class MissionProgressRewardDataStorage : public Table<MissionProgressRewardData> {
 public:
  static constexpr TableSource kSource{"MissionProgressRewardData", "missionprogressrewarddata"};

  Row<MissionProgressRewardData> GetMissionProgressRewardData(std::int32_t id) const { return Find(id); }
  const Dict& MissionProgressRewardDataDict() const { return m_rows; }
};

}  // namespace game
