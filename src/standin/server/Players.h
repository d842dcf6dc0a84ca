#pragma once

#include <functional>

#include "protocol/core/Player.h"
#include "standin/server/Turn.h"

namespace game::server {

// What others may know of a player.
Ref<protocol::PlayerInfo> PlayerOf(const Account& account);
// Other players that the test takes, not more than a screen can use.
List<Ref<protocol::PlayerInfo>> PlayersIf(const Turn& turn, const std::function<bool(const Account&)>& test);

}  // namespace game::server
