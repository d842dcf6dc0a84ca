/*
 * Reads a guild level row, whose ID is the one set on Columns.
 */
#include "gamedata/GuildLevelData.h"

#include "gamedata/Columns.h"

namespace game {

void GuildLevelData::Read(Columns& in) {
  in.Id(ID);
  in("ExpRequired", ExpRequired);
  in("EmblemEnabled", EmblemEnabled);
  in("MemberLimit", MemberLimit);
}

}  // namespace game
