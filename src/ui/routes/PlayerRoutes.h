#pragma once

#include "core/Ref.h"
#include "protocol/core/Player.h"

namespace game {

struct PlayerInfoRoute {
  Ref<protocol::PlayerInfo> Player;
};

}  // namespace game
