/*
 * Compares two written schema files and sorts the differences into breaking and harmless ones.
 * Read() turns each file into records, each a map from number to field, and Changes::Compare()
 * goes through the numbers of a record that both files have. The number is what counts, since it
 * identifies a field in the stored bytes. Records found on one side only are handled in
 * ChangesOf(), so a renamed type shows up as one that is gone and one that is new.
 */
#include "tools/protocol_schema/Changes.h"

#include <algorithm>
#include <map>
#include <regex>
#include <sstream>

namespace game {
namespace {

// A field of a record, or a member of an enumeration, which has no type.
struct Field {
  std::string Type;  // "optional int32 "
  std::string Name;

  bool operator==(const Field&) const = default;
  bool IsUnnamed() const { return Type == "reserved "; }
};
using Fields = std::map<int, Field>;  // by number

// Works line by line on the layout that protocol_schema writes, not on .proto files in general. "
// optional int32 Level = 3;" gives the type "optional int32 ", the name "Level" and the number 3;
// a member of an enumeration gives an empty type. A field line must come after a message line,
// because fields is null until then.
std::map<std::string, Fields> Read(const std::string& file) {
  static const std::regex kMessage(R"(message (\w+) \{)");
  static const std::regex kField(R"( +(.*?)(\w+) = (-?\d+);)");
  static const std::regex kUnnamed(R"( +(reserved )(\d+);)");
  std::map<std::string, Fields> records;
  Fields* fields = nullptr;
  std::istringstream lines(file);
  std::smatch match;
  for (std::string line; std::getline(lines, line);) {
    if (std::regex_match(line, match, kMessage)) fields = &records[match[1]];
    // When an enumeration gives one number two names, emplace() keeps the first.
    if (std::regex_match(line, match, kField)) fields->emplace(std::stoi(match[3]), Field{match[1], match[2]});
    if (std::regex_match(line, match, kUnnamed)) fields->emplace(std::stoi(match[2]), Field{match[1], match[2]});
  }
  return records;
}

bool HasName(const Fields& fields, const std::string& name) {
  return std::ranges::any_of(fields, [&](const auto& field) { return field.second.Name == name; });
}

// Whether the old bytes of a number still mean the same. The type alone does not tell: two fields of one type may have
// changed places.
bool Fits(const Fields& before, const Field& was, const Fields& now, const Field& is) {
  // If A = 1 and B = 2 change places, number 1 was A and is now B. A still exists in the new
  // record, so this counts as moved even when both are int32. A plain rename to an unused name
  // passes.
  const bool hasMoved = HasName(now, was.Name) || HasName(before, is.Name);
  return !hasMoved && (was.Type == is.Type || was.IsUnnamed() || is.IsUnnamed());
}

struct Changes {
  std::string Breaking;
  std::string Harmless;

  void Compare(const std::string& record, const Fields& before, const Fields& now) {
    for (const auto& [number, was] : before) {
      const auto found = now.find(number);
      const Field is = found == now.end() ? Field{"", "gone"} : found->second;
      if (is == was) continue;
      const bool fits = found != now.end() && Fits(before, was, now, is);
      (fits ? Harmless : Breaking) += "  " + record + ": number " + std::to_string(number) + " was " + was.Type +
                                      was.Name + ", now it is " + is.Type + is.Name + "\n";
      if (!fits) return;  // most of those behind it have only moved along
    }
    for (const auto& [number, field] : now) {
      if (!before.contains(number)) Harmless += "  " + record + ": " + field.Name + " is new\n";
    }
  }
};

}  // namespace

std::string ChangesOf(const std::string& before, const std::string& now) {
  // An empty result means equal files and nothing else; files that differ without a changed field
  // get the sentence at the end.
  if (before == now) return {};
  Changes changes;
  const auto records = Read(now);
  const auto known = Read(before);
  for (const auto& [name, fields] : known) {
    const auto found = records.find(name);
    if (found != records.end()) {
      changes.Compare(name, fields, found->second);
    } else {
      changes.Breaking += "  " + name + " is gone\n";
    }
  }
  for (const auto& [name, fields] : records) {
    if (!known.contains(name)) changes.Harmless += "  " + name + " is new\n";
  }

  std::string text;
  if (!changes.Breaking.empty()) {
    text +=
        "These changes break what is stored, and every other program that speaks the protocol. A new field goes last, "
        "and Unnamed takes the place of one that is not used any more:\n" +
        changes.Breaking;
  }
  if (!changes.Harmless.empty()) text += "These changes leave old bytes readable:\n" + changes.Harmless;
  return text.empty() ? "Only comments or the order of the types have changed.\n" : text;
}

}  // namespace game
