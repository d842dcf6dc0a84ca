#pragma once

#include "gamedata/tables/PassData.h"
#include "protocol/growth/Pass.h"

// What the player's passes look like. A `tier` is a row of a pass, and `index` its place among the pass's tiers.
namespace game {

enum class PassItemState { Check = 1, Enable = 2, Disable = 3 };  // received, claimable, not reached

const List<Row<PassData>>& TiersOf(int passID);
int GaugeOf(int passID);

bool IsReached(const PassData& tier);
// Whether this is the tier that the player stands at. A chapter pass has none between two of its tiers.
bool IsCurrent(const PassData& tier, int index);
// `type` is kFree or kPremium.
PassItemState StateOf(const PassData& tier, protocol::PassRewardType type);

// A tier's marker on the gauge, and how much of the way to the next marker is filled, from 0 to 1.
struct PassMarker {
  bool IsOn = false;
  float Fill = 0;
};
PassMarker MarkerOf(const PassData& tier, int index);

}  // namespace game
