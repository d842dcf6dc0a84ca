/*
 * Reads the chapters, keyed by chapter number, with their title, pictures and count of stages.
 */
#include "gamedata/tables/ChapterInfoData.h"

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void ChapterInfoData::Read(Columns& in) {
  in.Id(Chapter);
  in("Title", Title);
  in("ChapterImage", ChapterImage);
  in("StageNumber", StageNumber);
  in("MainBackground", MainBackground);
}

ADD_LOAD_STEPS(ChapterInfoDataStorage);

}  // namespace game
