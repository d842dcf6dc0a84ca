/*
 * Reads the worker's settings from text lines onto a copy of the ones in force, which are replaced
 * only when the file has been read to its end. Each line is split, trimmed and matched by its key,
 * and the type of the field picks the parser. ReadSettings() then adds the access key to the
 * resulting addresses and insists that both are there.
 */
#include "tools/validation/WorkerSettings.h"

#include <charconv>
#include <cstdlib>
#include <sstream>
#include <string_view>

#include "core/Error.h"
#include "core/Numbers.h"
#include "engine/base/Encoding.h"
#include "engine/base/Files.h"

namespace game {
namespace {

void Set(std::string& field, std::string_view value) { field = value; }

void Set(std::int32_t& field, std::string_view value) {
  const auto number = ParseInt(value);
  if (!number) throw DataError("no whole number");
  field = *number;
}

void Set(double& field, std::string_view value) {
  const auto [end, error] = std::from_chars(value.data(), value.data() + value.size(), field);
  // The parse must reach the end of the value: "0.5x" stops at the x and is refused.
  if (error != std::errc() || end != value.data() + value.size()) throw DataError("no number");
}

// An unknown key matches nothing and is skipped without an error; a key given twice keeps its last
// value.
void SetLine(WorkerSettings& settings, std::string_view key, std::string_view value) {
  if (key == "requestURL") Set(settings.RequestURL, value);
  if (key == "respondURL") Set(settings.RespondURL, value);
  if (key == "minBundle") Set(settings.Rules.MinBundle, value);
  if (key == "minLevel") Set(settings.Rules.MinLevel, value);
  if (key == "overDamage") Set(settings.Rules.OverDamage, value);
  if (key == "minVersion") settings.Rules.MinVersion = ParseVersion(value);
  if (key == "epsilon") Set(settings.Rules.Epsilon, value);
}

void AddKeyTo(std::string& address, const std::string& key) {
  // An empty address stays empty, so that ReadSettings() still sees it as missing.
  if (address.empty() || address.find("apiKey=") != std::string::npos) return;
  address += (address.find('?') == std::string::npos ? "?apiKey=" : "&apiKey=") + engine::EscapeUrl(key);
}

}  // namespace

void WorkerSettings::Read(const std::filesystem::path& file) {
  const auto text = engine::ReadFile(file);
  if (!text) throw DataError("cannot read " + file.string());
  WorkerSettings read = *this;
  std::istringstream lines(*text);
  int number = 0;
  for (std::string line; std::getline(lines, line);) {
    ++number;
    const auto comma = line.find(',');
    // Blank lines and others without a comma are skipped but counted, so the number in an error
    // matches the file.
    if (comma == std::string::npos) continue;
    const std::string_view all = line;
    try {
      SetLine(read, Trim(all.substr(0, comma)), Trim(all.substr(comma + 1)));
    } catch (const DataError& error) {
      throw DataError(file.string() + ":" + std::to_string(number) + ": " + error.what());
    }
  }
  *this = read;
}

void WorkerSettings::AddKey(const std::string& key) {
  AddKeyTo(RequestURL, key);
  AddKeyTo(RespondURL, key);
}

WorkerSettings ReadSettings(WorkerSettings settings, const std::filesystem::path& file) {
  settings.Read(file);
  if (const char* key = std::getenv("VALIDATE_API_KEY")) settings.AddKey(key);
  if (settings.RequestURL.empty() || settings.RespondURL.empty()) {
    throw DataError(file.string() + " must name a requestURL and a respondURL");
  }
  return settings;
}

}  // namespace game
