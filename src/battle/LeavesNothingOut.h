#pragma once

namespace game::battle {

// True only in a build of scripts/battle_everywhere. Its battles do all the work that Rest, Skill::NextBusyFrame and
// Buff::QuietSteps skip, and must end the same.
#ifdef BATTLE_LEAVES_NOTHING_OUT
constexpr bool kLeavesNothingOut = true;
#else
constexpr bool kLeavesNothingOut = false;
#endif

}  // namespace game::battle
