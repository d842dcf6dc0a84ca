#pragma once

#include <cstdint>
#include <string>

#include "gamedata/Table.h"

namespace game {

struct MissionData {
  std::int32_t ID = 0;
  std::int32_t Type = 0;  // 1 daily, 2 weekly, 3 achievement
  std::string Title;      // text key; takes the count or the stage's name
  std::int32_t UnlockStageIndex = 0;
  std::int32_t PrerequisiteMission = 0;
  std::int32_t ClearConditionType = 0;  // 1001: clear the stage ClearIndex
  std::int32_t ClearIndex = 0;
  std::int32_t Shortcut = 0;      // where its button leads
  std::int32_t RewardIndex = 0;   // item of an achievement
  std::int32_t RewardAmount = 0;  // daily and weekly: mission points

  void Read(Columns& in);
};

class MissionDataStorage : public Table<MissionData> {
 public:
  static constexpr TableSource kSource{"MissionData", "missiondata"};

  Row<MissionData> GetMissionData(std::int32_t id) const { return Find(id); }
  const Dict& MissionDataDict() const { return m_rows; }
  const RowGroups<std::int32_t, MissionData>& MissionDataTypeDict() const { return m_types; }

  // Missions from here on guide a new player.
  static constexpr std::int32_t kGuideStartMissionID = 910001;

 private:
  void Enter(std::int32_t, MissionData& row) override { m_types[row.Type].push_back(&row); }

  RowGroups<std::int32_t, MissionData> m_types;
};

}  // namespace game
