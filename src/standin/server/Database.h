#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

struct sqlite3;
struct sqlite3_stmt;

namespace game::server {

// One encoded record. Without content it stands for the record's removal.
struct StoredRow {
  std::string Kind;
  std::string Key;
  std::optional<std::string> Content;
};

// The SQLite file of the Store: one table with a row for each record. Whatever fails throws DataError with the reason.
class Database {
 public:
  // Whether a file with this content is meant to be a database.
  static bool IsDatabase(std::string_view content);
  // Puts a new database with these rows in the place of the file. It is there as a whole or not at all.
  static void Create(const std::filesystem::path& file, const std::vector<StoredRow>& rows);

  // Opens the file and hands every row to `read`. Nothing is written to a file that is damaged, or when `read` throws.
  Database(const std::filesystem::path& file, const std::function<void(StoredRow)>& read);

  // Writes all of the rows or none.
  void Write(const std::vector<StoredRow>& rows);

 private:
  using Statement = std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)>;

  explicit Database(const std::string& name);
  void CheckPages();
  void ReadRows(const std::function<void(StoredRow)>& read);
  void WriteRow(const StoredRow& row);
  Statement Prepare(const char* sql);
  bool Step(const Statement& statement);  // false after the last row
  void Run(const char* sql);
  [[noreturn]] void Fail() const;

  std::unique_ptr<sqlite3, int (*)(sqlite3*)> m_connection;
};

}  // namespace game::server
