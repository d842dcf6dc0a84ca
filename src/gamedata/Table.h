#pragma once

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <deque>
#include <string>
#include <string_view>

#include "core/Error.h"
#include "core/List.h"
#include "core/OrderedMap.h"
#include "core/Row.h"
#include "gamedata/Columns.h"

namespace game {

// Where a table stands: the name of its property list, and the bundle that brings it as record sets at login (empty:
// it comes as a property list there too).
struct TableSource {
  std::string_view File;
  std::string_view Bundle;
};

// Login data arrives in pieces whose order means nothing, so some tables put their rows in order then; a property list
// keeps the order of its file.
enum class LoadedFrom { kPropertyList, kRecordSets };

// A design table: filled once, then only read. An error names the row and the reason.
class LogicDataStorageBase {
 public:
  LogicDataStorageBase() = default;
  LogicDataStorageBase(const LogicDataStorageBase&) = delete;
  LogicDataStorageBase& operator=(const LogicDataStorageBase&) = delete;
  virtual ~LogicDataStorageBase() = default;

  // Adds the rows of all texts; a row id may stand in one of them only. Throws DataError.
  void Load(List<std::string> propertyLists, LoadedFrom from);
  virtual std::size_t Size() const = 0;

 protected:
  // A whole property list: by default rows under their ids.
  virtual void ReadList(Columns& list);
  virtual void ReadRow(std::int32_t id, Columns& in) = 0;
  virtual void Finish(LoadedFrom) {}

  static void WarnOfMiss(std::string_view record, std::int32_t id);
};

// A table of records, found by their row id. A record names its columns in Read(); a storage adds its lookups, and
// enters rows into further indexes in Enter() and Finish().
template <class Record>
class Table : public LogicDataStorageBase {
 public:
  std::size_t Size() const override { return m_rows.Size(); }

 protected:
  using Dict = OrderedMap<std::int32_t, Record>;

  void ReadRow(std::int32_t id, Columns& in) override {
    Record& row = m_rows.Add(id);
    row.Read(in);
    in.Close();
    Enter(id, row);
  }
  virtual void Enter(std::int32_t, Record&) {}

  Row<Record> Find(std::int32_t id) const { return m_rows.Find(id); }
  // For ids that come from the server and may be newer than the table.
  Row<Record> FindOrWarn(std::int32_t id) const {
    const Row<Record> row = Find(id);
    if (!row) WarnOfMiss(TypeName<Record>(), id);
    return row;
  }
  void SortAfterLogin(LoadedFrom from) {
    if (from == LoadedFrom::kRecordSets) m_rows.SortByKey();
  }

  Dict m_rows;
};

// Rows grouped by one of their values, in the order of loading.
template <class Key, class Record>
using RowGroups = OrderedMap<Key, List<Row<Record>>>;

template <class Key, class Record>
const List<Row<Record>>& GroupIn(const RowGroups<Key, Record>& groups, const Key& key) {
  static const List<Row<Record>> kNone;
  const List<Row<Record>>* found = groups.Find(key);
  return found ? *found : kNone;
}

template <class Key, class Record>
void SortGroupsById(RowGroups<Key, Record>& groups) {
  for (auto& [key, rows] : groups) std::ranges::sort(rows, {}, [](Row<Record> row) { return row->ID; });
}

// What an index answers for a key without an entry: an empty row, or 0.
template <class Key, class Value>
Value FindIn(const OrderedMap<Key, Value>& index, const Key& key) {
  const Value* found = index.Find(key);
  return found ? *found : Value{};
}

// A table whose row ids mean nothing: its rows are found in groups of the same key.
template <class Record, std::int32_t Record::*Key>
class GroupedTable : public LogicDataStorageBase {
 public:
  std::size_t Size() const override { return m_rows.size(); }

 protected:
  void ReadRow(std::int32_t, Columns& in) override {
    Record& row = m_rows.emplace_back();
    row.Read(in);
    m_groups[row.*Key].push_back(&row);
  }

  std::deque<Record> m_rows;  // rows never move
  RowGroups<std::int32_t, Record> m_groups;
};

// A table whose rows are looked up by two of their fields, which may stand together only once.
template <class Record, auto First, auto Second>
class TwoKeyTable : public Table<Record> {
 protected:
  using Inner = OrderedMap<std::int32_t, Row<Record>>;

  void Enter(std::int32_t, Record& row) override { m_index[row.*First].Add(row.*Second, &row); }
  Row<Record> FindBoth(std::int32_t first, std::int32_t second) const {
    const Inner* inner = m_index.Find(first);
    return inner ? FindIn(*inner, second) : nullptr;
  }

  OrderedMap<std::int32_t, Inner> m_index;
};

}  // namespace game
