/*
 * Reads a folder of recorded battles into a map, where a file's name without its extension is the
 * mode and its lines are the battles.
 */
#include "tools/judge/RecordedBattles.h"

#include <fstream>

#include "core/Error.h"

namespace game {

std::map<std::string, std::vector<std::string>> ReadRecordedBattles(const std::filesystem::path& folder) {
  if (!std::filesystem::is_directory(folder)) throw DataError("no recorded battles in " + folder.string());
  std::map<std::string, std::vector<std::string>> modes;
  for (const auto& entry : std::filesystem::directory_iterator(folder)) {
    std::ifstream file(entry.path());
    // Files that differ in their extension alone add to the same list.
    auto& lines = modes[entry.path().stem().string()];
    for (std::string line; std::getline(file, line);) lines.push_back(line);
  }
  return modes;
}

}  // namespace game
