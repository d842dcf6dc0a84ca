/*
 * Reads idle battle rewards and collects those that match a condition and a reward type.
 */
#include "gamedata/tables/AutoBattleRewardData.h"

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void AutoBattleRewardData::Read(Columns& in) {
  in.Id(AutoBattleID);
  in("ConditionType", ConditionType);
  in("ConditionIndex", ConditionIndex);
  in("RewardType", RewardType);
  in("PackageIndex", PackageIndex);
}

List<Row<AutoBattleRewardData>> AutoBattleRewardDataStorage::GetAutoBattleRewardData(
    AutoBattleConditionType conditionType, std::int32_t conditionIndex, AutoBattleRewardType rewardType) const {
  List<Row<AutoBattleRewardData>> found;
  // The three fields together are no key, so the scan goes on after a hit and several rows can
  // come back, in table order.
  for (const auto& [id, row] : m_rows) {
    if (row.ConditionType == conditionType && row.ConditionIndex == conditionIndex && row.RewardType == rewardType) {
      // Points into m_rows, so the list is good only while the table keeps its rows.
      found.push_back(&row);
    }
  }
  return found;
}

ADD_LOAD_STEPS(AutoBattleRewardDataStorage);

}  // namespace game
