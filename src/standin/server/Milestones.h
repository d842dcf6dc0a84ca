#pragma once

#include <initializer_list>

#include "standin/server/Turn.h"

namespace game {
struct StageInfoData;
}

namespace game::server {

// Notes when the player cleared this campaign stage or tower floor, which orders equal scores in its ranking.
// The last stage of each chapter is a milestone, and so are each tenth floor of a tower and its top floor. Whoever
// reaches one first is named for it, and everybody gets a reward.
void RecordClear(Turn& turn, const StageInfoData& stage, DateTime clearTime);

void SetGauge(Turn& turn, std::initializer_list<std::int32_t> passes, std::int32_t gauge);
// Tells the passes of the campaign how many chapters the player has done.
void CountChapters(Turn& turn);

}  // namespace game::server
