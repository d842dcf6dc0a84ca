#pragma once

#include "standin/server/Turn.h"

namespace game {
struct StageInfoData;
}

// Whoever reaches a milestone first is named for it, and everybody gets a reward.
namespace game::server {

// The last stage of each chapter is one, and so are each tenth floor of a tower and its top floor.
bool IsMilestone(const Turn& turn, const StageInfoData& stage);
void AddMilestone(Turn& turn, const StageInfoData& stage, DateTime clearTime);

}  // namespace game::server
