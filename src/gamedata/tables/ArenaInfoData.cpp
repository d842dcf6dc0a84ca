/*
 * Reads the arena rows and remembers which of them is the global arena. For each row
 * Table::ReadRow calls Read first and Enter second, so the arena type is already filled in when
 * Enter tests it.
 */
#include "gamedata/tables/ArenaInfoData.h"

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void ArenaInfoData::Read(Columns& in) {
  in("ArenaType", ArenaType);
  in("SeasonType", SeasonType);
  in("SeasonPeriod", SeasonPeriod);
  in("SeasonStartDay", SeasonStartDay);
  in("StartTime", StartTime);
  in("EndTime", EndTime);
  in("RatingDefault", RatingDefault);
  in("WeightValueWin", WeightValueWin);
  in("WeightValueDefeat", WeightValueDefeat);
  in("GroupNumber", GroupNumber);
  in("RecordNumber", RecordNumber);
  in("TicketDaily", TicketDaily);
  in("TicketPrice", TicketPrice);
  in("AutoMatchExpireTime", AutoMatchExpireTime);
  in("RefreshFreeCount", RefreshFreeCount);
  in("RefreshPrice", RefreshPrice);
  in("MatchWinRewardPackageID", MatchWinRewardPackageID);
  in("MatchDefeatRewardPackageID", MatchDefeatRewardPackageID);
  in("RewardDailyMailSender", RewardDailyMailSender);
  in("RewardDailyMailTitle", RewardDailyMailTitle);
  in("RewardDailyMailDesc", RewardDailyMailDesc);
  in("RewardSeasonMailSender", RewardSeasonMailSender);
  in("RewardSeasonMailTitle", RewardSeasonMailTitle);
  in("RewardSeasonMailDesc", RewardSeasonMailDesc);
}

void ArenaInfoDataStorage::Enter(std::int32_t id, ArenaInfoData& row) {
  // The record has no field for its id, so the id is noted here. If several rows were global, the
  // last one read would count; a load without any leaves the earlier id as it was.
  if (row.ArenaType == ArenaType::kGlobal) s_globalArenaId = id;
}

ADD_LOAD_STEPS(ArenaInfoDataStorage);

}  // namespace game
