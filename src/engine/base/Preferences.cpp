/*
 * Keeps typed values in an ordered map and mirrors them in a text file. The constructor loads the
 * whole file, getters and setters touch only the map, and m_changed records that a write is due.
 * Flush() then rewrites the whole file from the map; the destructor calls it too. Prefs() builds
 * the shared instance at its first use.
 */
#include "engine/base/Preferences.h"

#include <array>
#include <charconv>
#include <memory>
#include <optional>
#include <utility>

#include "core/Log.h"
#include "core/Numbers.h"
#include "engine/base/Files.h"

namespace engine {
namespace {

// One value a line: kind, key, value, with a tab between them. Tabs and line ends inside a text are escaped.
std::string Escape(std::string_view text) {
  std::string escaped;
  for (const char c : text) {
    switch (c) {
      case '\\': escaped += "\\\\"; break;
      case '\n': escaped += "\\n"; break;
      case '\t': escaped += "\\t"; break;
      default: escaped += c;
    }
  }
  return escaped;
}

// Reads from left to right, so an escaped backslash followed by n gives a backslash and an n, not
// a line end. A single backslash at the very end is kept.
std::string Unescape(std::string_view text) {
  std::string plain;
  for (std::size_t at = 0; at < text.size(); ++at) {
    if (text[at] != '\\' || at + 1 == text.size()) {
      plain += text[at];
      continue;
    }
    const char code = text[++at];
    plain += code == 'n' ? '\n' : code == 't' ? '\t' : code;
  }
  return plain;
}

template <class Number>
std::string NumberText(Number value) {
  std::array<char, 32> text{};
  // to_chars writes no end mark, so the pointer it returns bounds the text. For a float it picks
  // the shortest digits that read back as the same value.
  return {text.data(), std::to_chars(text.data(), text.data() + text.size(), value).ptr};
}

std::string Line(const std::string& key, std::int32_t value) { return "i\t" + Escape(key) + "\t" + NumberText(value); }
std::string Line(const std::string& key, float value) { return "f\t" + Escape(key) + "\t" + NumberText(value); }
std::string Line(const std::string& key, const std::string& value) {
  return "s\t" + Escape(key) + "\t" + Escape(value);
}

std::optional<std::variant<std::int32_t, float, std::string>> ReadValue(char kind, std::string_view text) {
  switch (kind) {
    case 'i': return game::ParseInt(text);
    case 'f': return game::ParseFloat(text);
    case 's': return Unescape(text);
    default: return std::nullopt;
  }
}

std::unique_ptr<Preferences> s_prefs;

}  // namespace

Preferences::Preferences(std::filesystem::path file) : m_file(std::move(file)) { Load(); }

Preferences::~Preferences() { Flush(); }

void Preferences::Load() {
  const auto content = ReadFile(m_file);
  if (!content) return;
  std::string_view rest = *content;
  while (!rest.empty()) {
    const std::string_view line = rest.substr(0, rest.find('\n'));
    // The last line may lack its line end; min() keeps the cut within the text.
    rest.remove_prefix(std::min(rest.size(), line.size() + 1));
    // Kind and first tab take two characters, so the key begins at 2. In "i\tgold\t5" the second
    // tab is at 6 and the value begins at 7. A line too short for this has no second tab, and its
    // first character is then not looked at.
    const auto keyEnd = line.find('\t', 2);
    auto value = keyEnd == std::string_view::npos ? std::nullopt : ReadValue(line[0], line.substr(keyEnd + 1));
    if (value) {
      m_values.Set(Unescape(line.substr(2, keyEnd - 2)), std::move(*value));
    } else {
      game::LogWarning("skipped a damaged line of " + m_file.string());
    }
  }
}

bool Preferences::Flush() {
  if (!m_changed) return true;
  std::string content;
  for (const auto& [key, value] : m_values) {
    content += std::visit([&key = key](const auto& held) { return Line(key, held); }, value) + "\n";
  }
  m_changed = !WriteFile(m_file, content);
  return !m_changed;
}

template <class T>
const T* Preferences::Find(std::string_view key) const {
  // get_if answers null both for a null pointer and for another kind, so a missing key and a wrong
  // kind look alike to the getters.
  return std::get_if<T>(m_values.Find(key));
}

std::int32_t Preferences::GetInt(std::string_view key, std::int32_t missing) const {
  const auto* value = Find<std::int32_t>(key);
  return value ? *value : missing;
}

float Preferences::GetFloat(std::string_view key, float missing) const {
  const auto* value = Find<float>(key);
  return value ? *value : missing;
}

std::string Preferences::GetString(std::string_view key, std::string_view missing) const {
  const auto* value = Find<std::string>(key);
  return value ? *value : std::string(missing);
}

void Preferences::Set(std::string_view key, Value value) {
  const Value* known = m_values.Find(key);
  // The kind counts too: 1 as an int and 1 as a float differ. An equal value leaves m_changed
  // alone and spares a write.
  if (known && *known == value) return;
  m_values.Set(std::string(key), std::move(value));
  m_changed = true;
}

void Preferences::SetInt(std::string_view key, std::int32_t value) { Set(key, value); }
void Preferences::SetFloat(std::string_view key, float value) { Set(key, value); }
void Preferences::SetString(std::string_view key, std::string_view value) { Set(key, std::string(value)); }

bool Preferences::Has(std::string_view key) const { return m_values.Contains(key); }

void Preferences::Remove(std::string_view key) {
  if (m_values.Remove(key)) m_changed = true;
}

void Preferences::RemoveAll() {
  m_values.Clear();
  m_changed = true;
}

Preferences& Prefs() {
  if (!s_prefs) s_prefs = std::make_unique<Preferences>(DataFolder() / kPreferencesFile);
  return *s_prefs;
}

// The destructor flushes first. A reference got from Prefs() earlier must not be used afterwards.
void ReopenPrefs() { s_prefs.reset(); }

}  // namespace engine
