#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <vector>

namespace game {

// What battle_recorder wrote, by mode: each battle is a line, as the validation service hands it out.
std::map<std::string, std::vector<std::string>> ReadRecordedBattles(const std::filesystem::path& folder);

}  // namespace game
