#pragma once

#include "core/List.h"
#include "core/Ref.h"
#include "protocol/core/Records.h"

namespace game {

// Those of the characters that can be shown. A server newer than this client's design data may send others; they stay
// the player's on the server, and the client goes on without them.
List<Ref<protocol::GameCharacterInfo>> KnownCharacters(List<Ref<protocol::GameCharacterInfo>> characters);

}  // namespace game
