#pragma once

#include <cstdint>
#include <filesystem>
#include <string>
#include <string_view>
#include <variant>

#include "core/OrderedMap.h"

namespace engine {

// What the program remembers on this device: small values by key. A value of another kind reads as the default.
// Writes are kept in memory until Flush(); the engine flushes at pause and at normal exit.
class Preferences {
 public:
  // Throws DataError when the file is there but cannot be read.
  explicit Preferences(std::filesystem::path file);
  ~Preferences();  // flushes
  Preferences(const Preferences&) = delete;
  Preferences& operator=(const Preferences&) = delete;

  std::int32_t GetInt(std::string_view key, std::int32_t missing = 0) const;
  float GetFloat(std::string_view key, float missing = 0) const;
  std::string GetString(std::string_view key, std::string_view missing = {}) const;
  void SetInt(std::string_view key, std::int32_t value);
  void SetFloat(std::string_view key, float value);
  void SetString(std::string_view key, std::string_view value);

  bool Has(std::string_view key) const;
  void Remove(std::string_view key);
  void RemoveAll();
  // Writes the values to the disk. Answers false when it refuses; the values stay in memory and the next flush tries
  // again.
  bool Flush();

 private:
  using Value = std::variant<std::int32_t, float, std::string>;

  template <class T>
  const T* Find(std::string_view key) const;
  void Set(std::string_view key, Value value);
  void Load();

  std::filesystem::path m_file;
  game::OrderedMap<std::string, Value> m_values;
  bool m_changed = false;
};

// The program's own preferences, in DataFolder().
Preferences& Prefs();
// Saves them and reads them afresh at the next use, as a new start of the program does. For tests.
void ReopenPrefs();

}  // namespace engine
