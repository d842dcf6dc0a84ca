#pragma once

#include "standin/server/Account.h"
#include "standin/server/ServerTables.h"

// The players whom the server plays itself, so that somebody is there on one machine. They are ordinary accounts that
// nobody can log in to. No thread and no timer moves them: the answer to a real player's request first works out what
// they have done by now, as FriendList does.
namespace game::server {

// Empty for a real player.
Row<SimulatedPlayerData> SimulatedPlayerOf(const ServerTables& data, const Account& account);

// The player's last login up to this time. It follows from the clock alone, so nothing is stored: whatever the player
// does at each login is due when this is later than the time at which it was last done.
DateTime LastLoginOf(const SimulatedPlayerData& player, DateTime time);

}  // namespace game::server
