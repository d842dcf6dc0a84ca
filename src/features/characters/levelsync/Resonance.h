#pragma once

// The resonance: the common level of the centre once its limit is unlocked. It grows by points, and each point costs
// the price of the current level. All of these need Player().ResonatingLevelInfo.
namespace game {

// How many points the current level takes.
int ResonancePointsNeeded();
// Whether the next point completes the level.
bool IsLastResonancePoint();
bool IsResonanceAtCap();
// The player's total power at the next level. The player's state is afterwards as it was.
float TotalPowerAtNextResonanceLevel();

}  // namespace game
