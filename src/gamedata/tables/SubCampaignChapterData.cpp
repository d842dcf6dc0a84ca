/*
 * Reads the chapters of the sub campaign; the sorting after a login is in the header.
 */
#include "gamedata/tables/SubCampaignChapterData.h"

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void SubCampaignChapterData::Read(Columns& in) {
  in.Id(ID);
  in("StageList", StageList);
  in("LimitStage", LimitStage);
  in("StarCollectReward", StarCollectReward);
}

ADD_LOAD_STEPS(SubCampaignChapterDataStorage);

}  // namespace game
