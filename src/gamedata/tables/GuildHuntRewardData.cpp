#include "gamedata/tables/GuildHuntRewardData.h"

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void GuildHuntRewardData::Read(Columns& in) {
  in.Id(ID);
  in("GuildHuntID", GuildHuntID);
  in("RequiredDamage", RequiredDamage);
  in("SingleFixedRewardPackageID", SingleFixedRewardPackageID);
  in("SingleVariableRewardPackageID", SingleVariableRewardPackageID);
  in("ResultRewardPackageID", ResultRewardPackageID);
}

Row<GuildHuntRewardData> GuildHuntRewardDataStorage::CalculateGuildHuntRewardData(std::int32_t huntID,
                                                                                  std::int32_t totalDamage) const {
  Row<GuildHuntRewardData> previous;
  Row<GuildHuntRewardData> current;
  CalculateGuildHuntRewardData(huntID, totalDamage, previous, current);
  return current;
}

void GuildHuntRewardDataStorage::CalculateGuildHuntRewardData(std::int32_t huntID, std::int32_t totalDamage,
                                                              Row<GuildHuntRewardData>& prevStep,
                                                              Row<GuildHuntRewardData>& currentStep) const {
  prevStep = nullptr;
  currentStep = nullptr;
  for (const Row<GuildHuntRewardData> step : GroupIn(m_hunts, huntID)) {
    prevStep = currentStep;
    currentStep = step;
    if (step->RequiredDamage >= totalDamage) return;
  }
}

std::int32_t GuildHuntRewardDataStorage::GetIndexOf(Row<GuildHuntRewardData> currentRewardData) const {
  const auto* steps = m_hunts.Find(currentRewardData->GuildHuntID);
  return steps ? steps->IndexOf(currentRewardData) : 0;
}

ADD_LOAD_STEPS(GuildHuntRewardDataStorage);

}  // namespace game
