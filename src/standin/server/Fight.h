#pragma once

#include "protocol/battle/PlayLog.h"
#include "standin/server/ServerTables.h"

namespace game::server {

// Really fights a battle on the server, with the manual skills used as soon as they are ready. `start` holds Seed, Type
// and Player (see PartyOf), and Stage, TypeID and Enemy where the kind of battle has them. The result is `start` with
// the winner and the numbers of both sides, like a client's report. It stores nothing and changes no account.
Ref<protocol::PlayLogInfo> Fight(const ServerTables& data, const protocol::PlayLogInfo& start);

}  // namespace game::server
