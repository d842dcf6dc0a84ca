// Each column of content/LogicData/ is one that the game reads: a misspelt one would say nothing. Stands here since
// some tables belong to the game server.
#include <gtest/gtest.h>

#include <functional>
#include <map>
#include <pugixml.hpp>
#include <sstream>
#include <string>

#include "core/Folders.h"
#include "gamedata/TextFileDataLoader.h"
#include "standin/server/ServerTables.h"

using namespace game;

namespace {

const std::string kFolder = ProjectPath("content/LogicData/");

// Gives every table the same text.
struct OneText : LogicDataTextLoader {
  explicit OneText(std::string text) : Text(std::move(text)) {}
  std::string LoadTextAsset(std::string_view) override { return Text; }
  List<std::string> LoadRecordSets(const TableSource&) override { return {Text}; }

  std::string Text;
};

// A property list with one row that has all columns of a table. Each whole number in it is 1, since some columns are
// read only beside one that is not 0.
class WidestRow {
 public:
  explicit WidestRow(std::string_view table) {
    pugi::xml_document file;
    file.load_file((kFolder + std::string(table) + ".xml").c_str());
    const pugi::xml_node rows = file.child("plist").child("dict");
    m_row = m_document.append_child("plist").append_child("dict");
    if (!rows.child("dict")) {  // one record in place of rows
      Add("", rows);
      return;
    }
    m_row.append_child("key").text().set(1);
    m_row = m_row.append_child("dict");
    for (const pugi::xml_node row : rows.children("dict")) {
      Add(std::string(", row ") + row.previous_sibling("key").child_value(), row);
    }
  }

  // For each column the first row that has it: ", row 101".
  const std::map<std::string, std::string>& Columns() const { return m_columns; }

  std::string WithNonsenseIn(const std::string& column) {
    const auto isNamed = [&](pugi::xml_node key) { return key.child_value() == column; };
    pugi::xml_node value = m_row.find_child(isNamed).next_sibling();
    const std::string kind = value.name();
    value.set_name("nonsense");
    std::ostringstream text;
    m_document.save(text);
    value.set_name(kind.c_str());
    return text.str();
  }

 private:
  void Add(const std::string& place, pugi::xml_node row) {
    for (const pugi::xml_node column : row.children("key")) {
      if (!m_columns.try_emplace(column.child_value(), place).second) continue;
      m_row.append_copy(column);
      const pugi::xml_node value = m_row.append_copy(column.next_sibling());
      if (value.name() == std::string_view("integer")) value.text().set(1);
    }
  }

  pugi::xml_document m_document;
  pugi::xml_node m_row;
  std::map<std::string, std::string> m_columns;
};

// Nonsense in a column stops the load, unless nothing reads the column.
void ExpectToReadAllColumns(std::string_view table, const std::function<void(LogicDataTextLoader&)>& load) {
  WidestRow row(table);
  for (const auto& [column, place] : row.Columns()) {
    OneText loader(row.WithNonsenseIn(column));
    std::string error;
    try {
      load(loader);
    } catch (const DataError& expected) {
      error = expected.what();
    }
    const bool isRead = error.find(column + ": Unsupported") != std::string::npos;
    if (!isRead) ADD_FAILURE() << table << place << ": nothing reads the column " << column << ". " << error;
  }
}

template <class Storage>
void ExpectToReadAllColumns() {
  ExpectToReadAllColumns(Storage::kSource.File, [](LogicDataTextLoader& loader) {
    Storage table;
    FillTable(table, Storage::kSource, loader, LoadedFrom::kPropertyList);
  });
}

TEST(SampleData, EveryColumnIsRead) {
  server::ServerTables data(kFolder);
  for (const auto& step : data.LoadSteps()) {
    ExpectToReadAllColumns(step.Source.File,
                           [&step](LogicDataTextLoader& loader) { step.Run(loader, LoadedFrom::kPropertyList); });
  }
  ExpectToReadAllColumns<StartMaterialsDataStorage>();
  ExpectToReadAllColumns<ShopGoodsDataStorage>();
  ExpectToReadAllColumns<server::SimulatedPlayerDataStorage>();
  ExpectToReadAllColumns<server::SimulatedGuildDataStorage>();
}

}  // namespace
