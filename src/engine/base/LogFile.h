#pragma once

#include <filesystem>

namespace engine {

// Sends the lines of core/Log.h to the standard error stream and, when a file is named, to that file as well. The file
// is kept within a few megabytes, so it holds the last runs.
void StartLog(const std::filesystem::path& file = {});

}  // namespace engine
