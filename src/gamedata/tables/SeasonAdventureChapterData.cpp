/*
 * Fills a season chapter from its named columns and adds the table's load steps. LimitStage is not
 * read and keeps its default.
 */
#include "gamedata/tables/SeasonAdventureChapterData.h"

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void SeasonAdventureChapterData::Read(Columns& in) {
  in.Id(ID);
  in("StageList", StageList);
  in("StarCollectReward", StarCollectReward);
  in("Title", Title);
  in("StartTime", StartTime);
  in("EndTime", EndTime);
  in("BannerImage", BannerImage);
}

ADD_LOAD_STEPS(SeasonAdventureChapterDataStorage);

}  // namespace game
