#pragma once

#include "battle/BattleManager.h"
#include "battle/BattleParticipant.h"
#include "core/Random.h"

namespace game::battle {

// Parties for the tables in tests/data/battle, and a player's fingers. All follow from a number. The battle's own
// random draws are not touched.
class SampleDraws {
 public:
  explicit SampleDraws(int number) { m_random.InitSeed(number); }

  int Draw(int min, int max) { return m_random.Range(min, max + 1); }  // both included
  BattleParticipants Party();
  Ref<BattleParticipant> Fighter();
  // Taps on the buttons of the left side's manual skills, at any time and whether they are ready or not.
  void TapSomewhere(BattleManager& manager);

 private:
  List<Ref<protocol::ItemInfo>> Equipment();

  BattleRandomGenerator m_random;
};

}  // namespace game::battle
