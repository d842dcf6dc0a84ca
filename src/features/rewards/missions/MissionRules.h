#pragma once

#include "core/List.h"
#include "core/Ref.h"
#include "player/MissionBoxes.h"
#include "protocol/growth/Mission.h"

namespace game {

using Missions = List<Ref<protocol::MissionInfo>>;

// The missions of a group that the popup lists: neither claimed ones nor those of the guide. Complete ones come first,
// then those that are further along.
Missions ListedMissions(const protocol::MissionGroupInfo& group);
// The ids of the listed missions whose reward can be claimed.
List<int> CompleteMissionIDs(const protocol::MissionGroupInfo& group);

// Whether a mission or a box of the player's group of this type can be claimed.
bool HasMissionReward(protocol::MissionType type);

}  // namespace game
