#pragma once

#include <string>
#include <utility>
#include <vector>

namespace engine {

// A ZIP archive of files by name and content, as Bundle opens it. The same files always give the same bytes.
std::string MakeArchive(const std::vector<std::pair<std::string, std::string>>& files);

}  // namespace engine
