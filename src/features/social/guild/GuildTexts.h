#pragma once

#include <string>

#include "model/GuildRules.h"
#include "protocol/growth/Guild.h"

// Texts that several of the guild's screens show.
namespace game {

// Returns an empty text for a number that is no join type.
std::string GetGuildJoinTypeString(protocol::GuildJoinType joinType);
// Such as "12/15". The count is orange when the guild is full.
std::string GuildMemberCountText(const protocol::GuildInfo& guild);
// Tells the player how long a typed text may be.
std::string LengthHint(TextLength length);

}  // namespace game
