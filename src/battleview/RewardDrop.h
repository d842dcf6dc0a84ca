#pragma once

#include "ui/kit/Kit.h"
#include "ui/lists/ListView.h"

namespace game {

// The rewards in sight fall into their places one after another. For a list of UIRewardDrop.
Task DropRewards(Weak<ListView> list);
// Ends that early: what is still to come falls now.
void DropRemainingRewards(const ListView& list);

}  // namespace game
