// Loads all design data of the project, grown five times, as a login does, beside pugixml alone parsing the same texts.
// The whole load may cost at most twice the bare parse. The cost is counted in instructions, by valgrind, because the
// times of the two depend on the machine's memory, each in its own way.
#include <unistd.h>

#include <cstdio>
#include <map>
#include <pugixml.hpp>
#include <sstream>

#include "core/Folders.h"
#include "core/Format.h"
#include "gamedata/TextFileDataLoader.h"

namespace {

constexpr int kGrowth = 5;

// Columns whose value may stand in a table only once, so that copies need one of their own.
constexpr std::pair<std::string_view, const char*> kUnique[] = {
    {"StageInfoDataModified", "ConditionStageIndex"},
    {"ItemStrengthenDataModified", "Strengthen"},
    {"FacilityLevelData", "Level"},
    {"FacilityFarmData", "PerkLevel"},
    {"FacilityIndustryData", "PerkLevel"},
    {"FacilityResearchData", "PerkLevel"},
    {"InstanceStageData", "SlotNumber"},
    {"DialogueData", "StartIndex"},
    {"TutorialData", "StartIndex"},
    {"PassData", "passID"},
};

void Add(pugi::xml_node number, int amount) { number.text().set(number.text().as_int() + amount); }

pugi::xml_node Column(const pugi::xml_node& row, std::string_view name) {
  const auto isNamed = [&](const pugi::xml_node& key) { return name == key.child_value(); };
  return row.find_child(isNamed).next_sibling();
}

// Moves the unique column of a copied row. A row that leaves it out has 0 there.
void MakeUnique(std::string_view table, pugi::xml_node row, int amount) {
  for (const auto& [name, column] : kUnique) {
    if (name != table) continue;
    if (!Column(row, column)) {
      row.append_child("key").text().set(column);
      row.append_child("integer").text().set(0);
    }
    Add(Column(row, column), amount);
  }
}

// Repeats every row under new ids. Lists of other things than rows stay as they are.
std::string Grown(std::string_view table, const std::string& text) {
  pugi::xml_document document;
  document.load_string(text.c_str());
  pugi::xml_node rows = document.child("plist").child("dict");
  const std::vector<pugi::xml_node> originals(rows.begin(), rows.end());
  for (int copy = 1; copy < kGrowth; ++copy) {
    for (std::size_t i = 0; i + 1 < originals.size(); i += 2) {
      if (originals[i].text().as_int() == 0 || std::string_view(originals[i + 1].name()) != "dict") continue;
      Add(rows.append_copy(originals[i]), copy * 10'000'000);
      MakeUnique(table, rows.append_copy(originals[i + 1]), copy * 5'000'000);
    }
  }
  std::ostringstream out;
  document.save(out, "", pugi::format_raw);
  return out.str();
}

class GrownTables : public game::LogicDataTextLoader {
 public:
  std::string LoadTextAsset(std::string_view name) override {
    std::string& text = m_texts[std::string(name)];
    if (text.empty()) text = Grown(name, m_folder.LoadTextAsset(name));
    return text;
  }
  game::List<std::string> LoadRecordSets(const game::TableSource& table) override {
    game::List<std::string> sets;
    sets.push_back(LoadTextAsset(table.File));  // a list in braces would copy the whole text
    return sets;
  }
  const std::map<std::string, std::string>& Texts() const { return m_texts; }

 private:
  game::TextFileDataLoader m_folder{game::ProjectPath("content/LogicData")};
  std::map<std::string, std::string> m_texts;
};

// Valgrind finds these two by their names, so they must stay functions of their own.
[[gnu::noinline]] void LoadAllTables(GrownTables& tables) {
  game::LogicDataManager::Instance()->LoadLogicData(tables, game::LoadedFrom::kRecordSets);
}

[[gnu::noinline]] void ParseAllTexts(const GrownTables& tables) {
  for (const auto& [name, text] : tables.Texts()) {
    pugi::xml_document document;
    document.load_buffer(text.data(), text.size());
  }
}

void LoadAndParse() {
  GrownTables tables;
  // The texts grow when they are first asked for, which must not be counted.
  for (const auto& step : game::LogicDataManager::Create().LoadSteps()) tables.LoadTextAsset(step.Source.File);
  LoadAllTables(tables);
  ParseAllTexts(tables);
}

// Runs this program again under valgrind and answers the instructions of one function; 0 when that fails.
double CountInstructions(std::string_view function) {
  const std::string command = game::Format(
      "valgrind --tool=callgrind --callgrind-out-file=/dev/null --toggle-collect='*{0}*' /proc/{1}/exe --once 2>&1",
      function, getpid());
  FILE* const output = popen(command.c_str(), "r");
  if (!output) return 0;
  double count = 0;
  for (char line[256]; std::fgets(line, sizeof line, output);) std::sscanf(line, "==%*d== Collected : %lf", &count);
  return pclose(output) == 0 ? count : 0;
}

}  // namespace

int main(int argc, char** argv) {
  if (argc == 2 && std::string_view(argv[1]) == "--once") {
    LoadAndParse();
    return 0;
  }
  const double load = CountInstructions("LoadAllTables");
  const double parse = CountInstructions("ParseAllTexts");
  if (load == 0 || parse == 0) {
    std::puts("nothing was counted: valgrind must be installed, and \"gamedata_bench --once\" must succeed");
    return 1;
  }
  std::printf("design data: load %.1f million instructions, bare parse %.1f: %.2f times the parse (at most 2)\n",
              load / 1e6, parse / 1e6, load / parse);
  return load <= 2 * parse ? 0 : 1;
}
