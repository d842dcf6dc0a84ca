/*
 * Fills a guild level from its named columns, with the level itself as id, and adds the table's
 * load steps.
 */
#include "gamedata/tables/GuildLevelData.h"

#include "gamedata/Columns.h"
#include "gamedata/LoadSteps.h"

namespace game {

void GuildLevelData::Read(Columns& in) {
  in.Id(ID);
  in("ExpRequired", ExpRequired);
  in("EmblemEnabled", EmblemEnabled);
  in("MemberLimit", MemberLimit);
}

ADD_LOAD_STEPS(GuildLevelDataStorage);

}  // namespace game
