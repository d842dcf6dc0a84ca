#pragma once

#include <string_view>

#include "engine/Node.h"

namespace engine {

// Removes the scene before and builds this one from its blueprint. What shall outlive it lies beside the scene, on the
// root: node.SetParent(Frames().Root()). Throws DataError when the file is faulty.
Node& OpenScene(std::string_view blueprint);
// The present scene's node; empty before the first scene. Paths of the game begin below it:
// Scene()->Find("Canvas/UIMain").
Checked<Node> Scene();

}  // namespace engine
