/*
 * Reads a guild hunt row from four named columns, without asking for the row's id.
 */
#include "gamedata/GuildHuntData.h"

#include "gamedata/Columns.h"

namespace game {

void GuildHuntData::Read(Columns& in) {
  in("StageInfoDataID", StageInfoDataID);
  in("SeasonType", SeasonType);
  in("SeasonPeriod", SeasonPeriod);
  in("ChallengeDaily", ChallengeDaily);
}

}  // namespace game
