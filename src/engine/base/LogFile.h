#pragma once

#include <filesystem>

namespace engine {

// Sends the lines of core/Log.h to the standard error stream and, when a file is named, there as well: the file of the
// last runs is kept within a few megabytes.
void StartLog(const std::filesystem::path& file = {});

}  // namespace engine
