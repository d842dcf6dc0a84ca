#pragma once

#include "core/List.h"
#include "core/Ref.h"
#include "protocol/battle/PlayLog.h"

namespace game {

// Who did what in a battle, or in each round of a match.
struct BattleReportRoute {
  List<Ref<protocol::PlayLogInfo>> PlayLogs;
};

}  // namespace game
