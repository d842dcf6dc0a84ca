#pragma once

#include <functional>

#include "protocol/core/Player.h"
#include "standin/server/Turn.h"

namespace game::server {

// The level at which the characters in the level-sync centre count: that of the resonance, or until it is unlocked that
// of the fifth strongest character. It is 0 for a player with fewer than five.
std::int32_t SyncLevelOf(const protocol::UserLoginResultMessage& player);

// What others may know of a player. Level-synced characters carry their SyncLevel.
Ref<protocol::PlayerInfo> PlayerOf(const Account& account);
// Other players that the test takes, not more than a screen can use.
List<Ref<protocol::PlayerInfo>> PlayersIf(const Turn& turn, const std::function<bool(const Account&)>& test);

}  // namespace game::server
