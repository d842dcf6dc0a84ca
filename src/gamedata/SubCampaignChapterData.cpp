/*
 * Fills one chapter record from the row's id and three named columns.
 */
#include "gamedata/SubCampaignChapterData.h"

#include "gamedata/Columns.h"

namespace game {

void SubCampaignChapterData::Read(Columns& in) {
  in.Id(ID);
  in("StageList", StageList);
  in("LimitStage", LimitStage);
  in("StarCollectReward", StarCollectReward);
}

}  // namespace game
