#pragma once

#include "core/List.h"
#include "core/Ref.h"
#include "protocol/battle/PlayLog.h"

namespace game {

// Who did what in a battle, or in each round of a match.
struct BattleReportRoute {
  List<Ref<protocol::PlayLogInfo>> PlayLogs;
};

// Where a shortcut of the design data leads.
struct ShortcutRoute {
  int Code = 0;
};

}  // namespace game
