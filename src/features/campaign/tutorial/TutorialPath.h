#pragma once

#include <string_view>

#include "engine/Node.h"

namespace game {

// Finds the first visible node of the scene that a path of the tutorial table names. A path has the names of some nodes
// on the way down, "UICampaign/PlayButton": those between them are left out, so a look may be rearranged freely.
engine::Checked<engine::Node> FindVisibleNode(std::string_view path);

}  // namespace game
