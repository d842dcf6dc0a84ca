#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

// What a build or a run decides and no player changes: addresses, ids of services, answers of their stand-ins. The
// values stand in the packaged file client.plist; a run may replace each of them.
class Settings {
 public:
  static std::string GetString(std::string_view key, std::string_view missing = {});
  // The setting as a whole number; `missing` when it is absent or no whole number.
  static std::int32_t GetInt(std::string_view key, std::int32_t missing = 0);

  static void Set(const std::string& key, const std::string& value);
  // Sets a value, as the command line gives it: "key=value". Throws DataError without a key or "=".
  static void Set(std::string_view assignment);
  // Forgets what was set and reads the file again at the next use.
  static void Reset();
};

}  // namespace engine
