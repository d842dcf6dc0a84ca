#pragma once

#include <limits>

#include "battle/LeavesNothingOut.h"

namespace game::battle {

// Knows when an idle character must next ask its normal and active skills. Time is counted in the character's skill
// checks, as cooldowns are. A rest only saves work: ending it too early never changes a battle, ending it too late
// does.
class Rest {
 public:
  static constexpr int kUntilWoken = std::numeric_limits<int>::max();

  void BeginUntil(int skillCheck) { m_endCheck = skillCheck; }
  void End() { m_endCheck = kAwake; }
  bool LastsAt(int skillCheck) const { return skillCheck < m_endCheck && !kLeavesNothingOut; }

 private:
  static constexpr int kAwake = std::numeric_limits<int>::min();

  int m_endCheck = kAwake;
};

}  // namespace game::battle
