/*
 * Works out what a number of idle minutes earns, by item: first the rates of the last cleared
 * stage, then the additions of the farm's perks.
 */
#include "standin/server/Idle.h"

#include "gamedata/tables/AutoBattleRewardData.h"
#include "gamedata/tables/FacilityFarmData.h"
#include "gamedata/tables/PackageData.h"

namespace game::server {

OrderedMap<std::int32_t, std::int64_t> IdleRewards(const Turn& turn, std::int64_t minutes) {
  OrderedMap<std::int32_t, std::int64_t> rewards;
  for (const auto& row : turn.Data.AutoBattleRewardDataStorage()->GetAutoBattleRewardData(
           AutoBattleConditionType::Chapter, turn.Player.LastClearedStage, AutoBattleRewardType::Minute)) {
    for (const auto& item : turn.Data.PackageDataStorage()->GetPackageDataList(row->PackageIndex)) {
      // Adds up, because several packages may contain the same item.
      rewards[item->ReceiveID] += item->MinValue * minutes;
    }
  }
  const auto farm =
      FindBy(turn.Player.FacilityList, &protocol::FacilityInfo::FacilityType, protocol::FacilityType::Farm);
  if (!farm) return rewards;
  for (const auto& perk : farm->PerkList) {
    const auto row = turn.Data.FacilityFarmDataStorage()->GetFacilityFarmData(perk->PerkType, perk->Level);
    std::int64_t* reward = row ? rewards.Find(row->AddRewardType) : nullptr;
    // Perks for the same reward compound: 1000 with two perks of 10 percent becomes 1100, then
    // 1210. A perk whose reward the stage does not give adds nothing.
    if (reward) *reward += *reward * row->AddRewardRatio / 100;
  }
  return rewards;
}

}  // namespace game::server
