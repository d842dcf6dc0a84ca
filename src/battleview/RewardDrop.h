#pragma once

#include "ui/kit/Kit.h"
#include "ui/lists/ListView.h"

namespace game {

// Lets the visible rewards of a list of UIRewardDrop fall into their places one after another.
Task DropRewards(Weak<ListView> list);
// Lets all rewards that are still missing fall at once.
void DropRemainingRewards(const ListView& list);

}  // namespace game
