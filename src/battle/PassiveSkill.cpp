/*
 * Counts a passive's frames: the first one runs OnFirstFrame, and every 60th, with that one
 * counted, runs On60Frame.
 */
#include "battle/PassiveSkill.h"

namespace game::battle {

PassiveSkill::PassiveSkill(BattleCharacter& owner, const PassiveData& row) : Owner(owner), Data(row) {}

void PassiveSkill::OnFrame() {
  constexpr int kLongFrame = 60;
  if (!m_firstFramePassed) {
    m_firstFramePassed = true;
    OnFirstFrame();
  }
  if (++m_frame == kLongFrame) {
    m_frame = 0;
    On60Frame();
  }
}

}  // namespace game::battle
