#pragma once

#include <cstdint>
#include <string>

#include "gamedata/tables/StageInfoData.h"

namespace game {

// The last two digits of a stage's id are its number in its chapter, side story or bounty.
constexpr int NumberInChapter(std::int32_t stageID) { return stageID % 100; }

// How the player knows a stage of the campaign: "2-3".
inline std::string CampaignNumberOf(const StageInfoData& stage) {
  return std::to_string(stage.ChapterNumber) + "-" + std::to_string(NumberInChapter(stage.ID));
}

}  // namespace game
