#pragma once

#include <string>

#include "protocol/core/Player.h"
#include "standin/server/Turn.h"

namespace game::server {

// What others may know of a player. Level-synced characters carry their SyncLevel. The power is that of all characters
// together, as on the player's own card.
Ref<protocol::PlayerInfo> PlayerOf(const ServerTables& data, const Account& account);
// The other players on a list of Lists.h that pass the test, not more than a screen can use.
List<Ref<protocol::PlayerInfo>> PlayersOn(const Turn& turn, const std::string& list, const Accounts::Test& test = {});

}  // namespace game::server
