#pragma once

#include <filesystem>
#include <string>

#include "tools/judge/ReplayJudge.h"

namespace game {

// Which service the worker serves and by what rules it judges.
struct WorkerSettings {
  std::string RequestURL;  // hands out the next battle
  std::string RespondURL;  // takes a verdict: {0} the battle, {1} 1 for true and 0 for false, {2} 1 for a guild hunt
  JudgeRules Rules;

  // Lines "key,value"; the value may hold commas. Keys that the file does not name keep what they have. Throws
  // DataError, and then nothing has changed.
  void Read(const std::filesystem::path& file);
  // Adds the service's access key to both addresses, unless they have one.
  void AddKey(const std::string& key);
};

// These settings with what the file changes, and with the access key of the environment's VALIDATE_API_KEY. Throws
// DataError, also when an address is missing afterwards.
WorkerSettings ReadSettings(WorkerSettings settings, const std::filesystem::path& file);

}  // namespace game
