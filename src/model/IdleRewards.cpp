/*
 * Multiplies the per-minute packages of the last cleared stage by the minutes, then lets each perk
 * of the farm raise one of the resulting amounts. The base must be complete before the perks run,
 * because they take their percentage from it.
 */
#include "model/IdleRewards.h"

#include "core/Records.h"
#include "gamedata/LogicDataManager.h"
#include "gamedata/tables/AutoBattleRewardData.h"
#include "gamedata/tables/FacilityFarmData.h"
#include "gamedata/tables/PackageData.h"
#include "protocol/growth/Facility.h"

namespace game {

OrderedMap<std::int32_t, std::int64_t> IdleRewards(const LogicDataManager& data, std::int32_t lastClearedStage,
                                                   const List<Ref<protocol::FacilityInfo>>& facilities,
                                                   std::int64_t minutes) {
  OrderedMap<std::int32_t, std::int64_t> rewards;
  for (const auto& row : data.AutoBattleRewardDataStorage()->GetAutoBattleRewardData(
           AutoBattleConditionType::Chapter, lastClearedStage, AutoBattleRewardType::Minute)) {
    for (const auto& item : data.PackageDataStorage()->GetPackageDataList(row->PackageIndex)) {
      // Several packages may pay the same item, so amounts are summed by id.
      rewards[item->ReceiveID] += item->MinValue * minutes;
    }
  }
  const auto farm = FindBy(facilities, &protocol::FacilityInfo::FacilityType, protocol::FacilityType::Farm);
  if (!farm) return rewards;
  for (const auto& perk : farm->PerkList) {
    const auto row = data.FacilityFarmDataStorage()->GetFacilityFarmData(perk->PerkType, perk->Level);
    // Find adds no entry, so a perk for an item that the stage does not pay has no effect.
    std::int64_t* reward = row ? rewards.Find(row->AddRewardType) : nullptr;
    // Perks on the same item compound, and fractions are dropped: 1000 with two perks of 10
    // becomes 1100, then 1210.
    if (reward) *reward += *reward * row->AddRewardRatio / 100;
  }
  return rewards;
}

}  // namespace game
