/*
 * Holds the settings as texts in one map, filled from the packaged file at the first access;
 * numbers are parsed at each reading.
 */
#include "engine/base/Settings.h"

#include <optional>

#include "core/Error.h"
#include "core/Log.h"
#include "core/Numbers.h"
#include "core/OrderedMap.h"
#include "core/PList.h"
#include "engine/base/Resources.h"

namespace engine {
namespace {

using Values = game::OrderedMap<std::string, std::string>;

// Without a value the file is not read yet. A missing file gives an empty map, which stays until
// Reset().
std::optional<Values> s_values;

Values ReadFile() {
  Values values;
  const auto text = Resources::Read("client.plist");
  if (!text) return values;
  try {
    for (const auto& [key, value] : game::PList::FromText(*text)) values.Set(key, value.AsText());
  } catch (const game::DataError& error) {
    // What was set before the error stays in the map.
    game::LogError("client.plist: " + std::string(error.what()));
  }
  return values;
}

Values& All() {
  if (!s_values) s_values = ReadFile();
  return *s_values;
}

}  // namespace

std::string Settings::GetString(std::string_view key, std::string_view missing) {
  const std::string* value = All().Find(key);
  return value ? *value : std::string(missing);
}

std::int32_t Settings::GetInt(std::string_view key, std::int32_t missing) {
  return game::ParseInt(GetString(key)).value_or(missing);
}

// All() reads the file first, so the file cannot overwrite this value later.
void Settings::Set(const std::string& key, const std::string& value) { All().Set(key, value); }

void Settings::Set(std::string_view assignment) {
  const auto equals = assignment.find('=');
  // The first "=" splits: "a=b=c" sets a to "b=c", and "a=" sets an empty text.
  if (equals == 0 || equals == std::string_view::npos) {
    throw game::DataError("\"" + std::string(assignment) + "\" does not read key=value");
  }
  Set(std::string(assignment.substr(0, equals)), std::string(assignment.substr(equals + 1)));
}

void Settings::Reset() { s_values.reset(); }

}  // namespace engine
