#pragma once

#include "core/ManagersInOrder.h"
#include "player/ArenaManager.h"
#include "player/AttendanceManager.h"
#include "player/ClientDataManager.h"
#include "player/GuildManager.h"
#include "player/InstanceDungeonManager.h"
#include "player/LevelSyncManager.h"
#include "player/PassManager.h"
#include "player/StageManager.h"

namespace game {

// All that the client knows of the player. A program that logs in or shows battles creates them all: without a login
// they are empty.
using PlayerManagers = ManagersInOrder<StageManager, ClientDataManager, PassManager, AttendanceManager, GuildManager,
                                       ArenaManager, InstanceDungeonManager, LevelSyncManager>;

}  // namespace game
