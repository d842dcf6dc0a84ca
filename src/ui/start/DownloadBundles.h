#pragma once

#include "engine/Task.h"
#include "shell/LoadingGauge.h"

namespace game {

// Loads the bundles from the addresses that ServerStatus has found, and asks the player when that keeps failing. The
// gauge may be null.
engine::Task DownloadBundles(LoadingGauge* gauge);

}  // namespace game
