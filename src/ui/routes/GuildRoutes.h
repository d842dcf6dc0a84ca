#pragma once

#include "core/List.h"
#include "core/Ref.h"
#include "protocol/growth/Guild.h"

namespace game {

// Opens the screen on which a player without a guild looks for one.
struct GuildJoinRoute {
  List<Ref<protocol::GuildInfo>> Recommended;
};

}  // namespace game
