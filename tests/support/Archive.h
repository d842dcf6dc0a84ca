#pragma once

#include <string>
#include <utility>
#include <vector>

// A ZIP archive as the content build makes them.
std::string MakeArchive(const std::vector<std::pair<std::string, std::string>>& files);
