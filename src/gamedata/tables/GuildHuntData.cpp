#include "gamedata/tables/GuildHuntData.h"

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void GuildHuntData::Read(Columns& in) {
  in("StageInfoDataID", StageInfoDataID);
  in("SeasonType", SeasonType);
  in("SeasonPeriod", SeasonPeriod);
  in("ChallengeDaily", ChallengeDaily);
}

ADD_LOAD_STEPS(GuildHuntDataStorage);

}  // namespace game
