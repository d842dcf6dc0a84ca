/*
 * Reads each character's stats twice over, from the base and the level factor columns.
 */
#include "gamedata/tables/StatusData.h"

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void StatusData::Read(Columns& in) {
  in.Id(ID);
  Base.Read(in, &StatInfo::Character);
  LevelFactors.Read(in, &StatInfo::LevelFactor);
}

ADD_LOAD_STEPS(StatusDataStorage);

}  // namespace game
