/*
 * Reads one chapter row, with the chapter itself as the id, then its title, images and stage
 * number.
 */
#include "gamedata/ChapterInfoData.h"

#include "gamedata/Columns.h"

namespace game {

void ChapterInfoData::Read(Columns& in) {
  in.Id(Chapter);
  in("Title", Title);
  in("ChapterImage", ChapterImage);
  in("StageNumber", StageNumber);
  in("MainBackground", MainBackground);
}

}  // namespace game
