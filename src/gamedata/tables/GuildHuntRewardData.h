#pragma once

#include <cstdint>

#include "core/List.h"
#include "gamedata/Table.h"

namespace game {

// A reward step of a guild hunt.
struct GuildHuntRewardData {
  std::int32_t ID = 0;
  std::int32_t GuildHuntID = 0;
  std::int32_t RequiredDamage = 0;  // most damage that the step covers
  std::int32_t SingleFixedRewardPackageID = 0;
  List<std::int32_t> SingleVariableRewardPackageID;
  std::int32_t ResultRewardPackageID = 0;  // shown for a play

  void Read(Columns& in);
};

class GuildHuntRewardDataStorage : public Table<GuildHuntRewardData> {
 public:
  static constexpr TableSource kSource{"GuildHuntReward", ""};

  Row<GuildHuntRewardData> GetGuildHuntRewardData(std::int32_t id) const { return FindOrWarn(id); }
  // The step that holds this damage; damage beyond the last bound stays in the last step.
  Row<GuildHuntRewardData> CalculateGuildHuntRewardData(std::int32_t huntID, std::int32_t totalDamage) const;
  // prevStep is empty for the first step.
  void CalculateGuildHuntRewardData(std::int32_t huntID, std::int32_t totalDamage, Row<GuildHuntRewardData>& prevStep,
                                    Row<GuildHuntRewardData>& currentStep) const;
  // The place of a step in its hunt, from 0; -1 for a step of another table.
  std::int32_t GetIndexOf(Row<GuildHuntRewardData> currentRewardData) const;
  const Dict& GuildHuntRewardDataDict() const { return m_rows; }

 private:
  void Enter(std::int32_t, GuildHuntRewardData& row) override { m_hunts[row.GuildHuntID].push_back(&row); }
  void Finish(LoadedFrom) override { SortGroupsById(m_hunts); }

  RowGroups<std::int32_t, GuildHuntRewardData> m_hunts;
};

}  // namespace game
