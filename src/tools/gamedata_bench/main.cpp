// Loads all design data of the project, grown fifty times, as a login does, beside pugixml alone parsing the same
// texts. The whole load may cost at most twice the bare parse.
#include <algorithm>
#include <chrono>
#include <cstdio>
#include <limits>
#include <map>
#include <pugixml.hpp>
#include <sstream>

#include "core/Folders.h"
#include "gamedata/TextFileDataLoader.h"

namespace {

constexpr int kGrowth = 50;
constexpr int kRounds = 15;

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
      MakeUnique(table, rows.append_copy(originals[i + 1]), copy * 20'000);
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
    return {LoadTextAsset(table.File)};
  }
  const std::map<std::string, std::string>& Texts() const { return m_texts; }

 private:
  game::TextFileDataLoader m_folder{game::ProjectPath("content/LogicData")};
  std::map<std::string, std::string> m_texts;
};

template <class Work>
double Milliseconds(Work work) {
  const auto start = std::chrono::steady_clock::now();
  work();
  return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

}  // namespace

int main() {
  GrownTables tables;
  game::LogicDataManager::Create().LoadLogicData(tables, game::LoadedFrom::kRecordSets);
  double parse = std::numeric_limits<double>::max();
  double load = parse;
  for (int round = 0; round < kRounds; ++round) {
    parse = std::min(parse, Milliseconds([&] {
                       for (const auto& [name, text] : tables.Texts()) {
                         pugi::xml_document document;
                         document.load_buffer(text.data(), text.size());
                       }
                     }));
    game::LogicDataManager::Destroy();
    load = std::min(load, Milliseconds([&] {
                      game::LogicDataManager::Create().LoadLogicData(tables, game::LoadedFrom::kRecordSets);
                    }));
  }
  std::size_t bytes = 0;
  for (const auto& [name, text] : tables.Texts()) bytes += text.size();
  std::printf("design data, %.1f MB: load %.1f ms, bare parse %.1f ms: %.2f times the parse (at most 2)\n",
              static_cast<double>(bytes) / 1e6, load, parse, load / parse);
  return load <= 2 * parse ? 0 : 1;
}
