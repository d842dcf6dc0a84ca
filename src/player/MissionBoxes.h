#pragma once

#include "core/List.h"
#include "protocol/growth/Mission.h"

namespace game {

// A reward box on the point track of the daily or the weekly missions.
struct MissionBox {
  enum class State { kAhead, kReached, kReceived };

  int Tier = 0;  // The weekly tiers are numbered on from the daily ones.
  int Threshold = 0;
  State Is = State::kAhead;
};
// The boxes of a group, from left to right. Achievements have none.
List<MissionBox> BoxesOf(const protocol::MissionGroupInfo& group);
// The tiers of the boxes that can be opened now.
List<int> ReachedTiers(const protocol::MissionGroupInfo& group);
int PointsOf(const protocol::MissionGroupInfo& group);

}  // namespace game
