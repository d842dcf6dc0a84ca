#pragma once

namespace game::battle {

class SampleBattle;

// Fights the battle and prints what a spectator would tell: who hits whom for how much, buffs, deaths, the end.
void WatchBattle(SampleBattle& battle);

}  // namespace game::battle
