#pragma once

#include "model/StarRules.h"

// The rules of StarRules.h with the client's own design data.
namespace game {

int StarsFor(int survivors);
int StarsOfBattle(const protocol::PlayLogInfo& log);

}  // namespace game
