#pragma once

#include "battle/BattleManager.h"

namespace game {

// One party of the opponent that the ArenaManager names, be it an offered one or the target of a revenge, with its
// collection and research bonuses. The normal arena has only party 0. Each character has its level after the level
// sync, its equipment and its combat power. The slot of one that the opponent's record lacks stays empty.
battle::BattleSide ArenaDefence(int party);

}  // namespace game
