/*
 * Reads one simulated guild from its columns and rejects a row with fewer than two members,
 * because a leader and an elder are required.
 */
#include "standin/server/simulated/SimulatedGuildData.h"

namespace game::server {

void SimulatedGuildData::Read(Columns& in) {
  in.Id(ID);
  in("Name", Name);
  in("Notice", Notice);
  in("Emblem", Emblem);
  in("JoinType", JoinType);
  in("RequiredLevel", RequiredLevel);
  in("ContributionPerDay", ContributionPerDay);
  in("Members", Members);
  if (Members.size() < 2) throw DataError("a guild needs a leader and an elder");
  in("Messages", Messages);
}

}  // namespace game::server
