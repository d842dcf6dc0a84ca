#pragma once

#include <string>

namespace game {

struct StageInfoData;

// The stage's name as players read it, such as "3-9". Empty for a kind of stage that has none.
std::string NameOfStage(const StageInfoData& stage);

}  // namespace game
