#include "gamedata/tables/FirstAchieveData.h"

#include "gamedata/Columns.h"

namespace game {

void FirstAchieveData::Read(Columns& in) {
  in("RankType", RankType);
  in("RankIndex", RankIndex);
}

}  // namespace game
