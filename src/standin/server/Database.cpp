/*
 * Keeps encoded records in one SQLite table, over a single connection. Create builds a new
 * database in memory and writes its image to the file. Opening an existing file runs in a fixed
 * order: check the pages, hand the rows to the callback, and only then switch to the write-ahead
 * log. After that, Write applies each batch in one transaction. Failed steps end in Fail, which
 * throws the connection's last message.
 */
#include "standin/server/Database.h"

#include <sqlite3.h>

#include <utility>

#include "core/Error.h"
#include "engine/base/Files.h"

namespace game::server {

namespace {

// The primary key is what ON CONFLICT in kPutRow reacts to: a second put of the same kind and key
// replaces the content instead of adding a row.
constexpr auto kCreateTable =
    "CREATE TABLE records (kind TEXT NOT NULL, key TEXT NOT NULL, content BLOB NOT NULL, PRIMARY KEY (kind, key))";
constexpr auto kPutRow = "INSERT INTO records VALUES (?1, ?2, ?3) ON CONFLICT DO UPDATE SET content = ?3";
constexpr auto kRemoveRow = "DELETE FROM records WHERE kind = ?1 AND key = ?2";

// Copies by byte count, so zero bytes inside a record survive. For an empty blob SQLite returns a
// null pointer and the count 0, which gives an empty string.
std::string Column(sqlite3_stmt* statement, int column) {
  const auto* bytes = static_cast<const char*>(sqlite3_column_blob(statement, column));
  return {bytes, bytes + sqlite3_column_bytes(statement, column)};
}

}  // namespace

bool Database::IsDatabase(std::string_view content) { return content.starts_with("SQLite format 3"); }

void Database::Create(const std::filesystem::path& file, const std::vector<StoredRow>& rows) {
  // The rows go into memory first, so an error among them is thrown before the file is touched.
  Database fresh(":memory:");
  fresh.Run(kCreateTable);
  fresh.Write(rows);
  sqlite3_int64 size = 0;
  // Without flags, sqlite3_serialize returns a copy that the caller owns and must release with
  // sqlite3_free.
  const std::unique_ptr<void, void (*)(void*)> image(sqlite3_serialize(fresh.m_connection.get(), "main", &size, 0),
                                                     sqlite3_free);
  if (!image) fresh.Fail();
  // SQLite would apply the log of an earlier database of this name to the new one.
  for (const char* ending : {"-wal", "-journal"}) std::filesystem::remove(file.string() + ending);
  if (!engine::WriteFile(file, {static_cast<const char*>(image.get()), static_cast<std::size_t>(size)})) {
    throw DataError("the file cannot be written");
  }
}

Database::Database(const std::string& name) : m_connection(nullptr, sqlite3_close) {
  sqlite3* connection = nullptr;
  const int result = sqlite3_open_v2(name.c_str(), &connection, SQLITE_OPEN_READWRITE, nullptr);
  // SQLite usually hands out a connection even when opening failed. It is taken over before the
  // result is tested, so that Fail can read its message and it still gets closed.
  m_connection.reset(connection);
  if (result != SQLITE_OK) Fail();
}

Database::Database(const std::filesystem::path& file, const std::function<void(StoredRow)>& read)
    : Database(std::filesystem::absolute(file).string()) {
  // SQLite falls back to read-only access when a file is write-protected, so a successful open
  // does not prove that Write can work.
  if (sqlite3_db_readonly(m_connection.get(), "main") != 0) throw DataError("the file may not be written");
  // Closing copies the log into the file, so that stays switched off until the file is known to be sound.
  sqlite3_db_config(m_connection.get(), SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, nullptr);
  Run("PRAGMA locking_mode = EXCLUSIVE");
  CheckPages();
  ReadRows(read);
  sqlite3_db_config(m_connection.get(), SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 0, nullptr);
  // A commit is handed to the operating system and so outlives this program. It does not wait for the disk.
  Run("PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL");
}

void Database::CheckPages() {
  // The argument 1 stops the check at the first problem. A sound file yields the single row "ok";
  // any other text becomes the error message.
  const Statement check = Prepare("PRAGMA integrity_check(1)");
  Step(check);
  if (const std::string finding = Column(check.get(), 0); finding != "ok") throw DataError(finding);
}

void Database::ReadRows(const std::function<void(StoredRow)>& read) {
  const Statement rows = Prepare("SELECT kind, key, content FROM records");
  while (Step(rows)) read({Column(rows.get(), 0), Column(rows.get(), 1), Column(rows.get(), 2)});
}

void Database::Write(const std::vector<StoredRow>& rows) {
  try {
    Run("BEGIN");
    // Rows are applied in order, so the last one wins when a kind and key occur twice.
    for (const StoredRow& row : rows) WriteRow(row);
    Run("COMMIT");
  } catch (...) {
    // After some errors SQLite has rolled back by itself, and then this fails without harm.
    sqlite3_exec(m_connection.get(), "ROLLBACK", nullptr, nullptr, nullptr);
    // The rollback bypasses Run, so its own failure cannot replace the error that is passed on
    // here.
    throw;
  }
}

void Database::WriteRow(const StoredRow& row) {
  const Statement statement = Prepare(row.Content ? kPutRow : kRemoveRow);
  sqlite3_bind_text64(statement.get(), 1, row.Kind.data(), row.Kind.size(), SQLITE_STATIC, SQLITE_UTF8);
  sqlite3_bind_text64(statement.get(), 2, row.Key.data(), row.Key.size(), SQLITE_STATIC, SQLITE_UTF8);
  // SQLITE_STATIC means that SQLite does not copy the bytes; `row` outlives the statement, which
  // ends with this method. Content that is present but empty is stored as an empty blob and
  // removes nothing.
  if (row.Content) sqlite3_bind_blob64(statement.get(), 3, row.Content->data(), row.Content->size(), SQLITE_STATIC);
  Step(statement);
}

Database::Statement Database::Prepare(const char* sql) {
  sqlite3_stmt* statement = nullptr;
  if (sqlite3_prepare_v2(m_connection.get(), sql, -1, &statement, nullptr) != SQLITE_OK) Fail();
  return {statement, sqlite3_finalize};
}

bool Database::Step(const Statement& statement) {
  const int result = sqlite3_step(statement.get());
  if (result != SQLITE_ROW && result != SQLITE_DONE) Fail();
  return result == SQLITE_ROW;
}

void Database::Run(const char* sql) {
  if (sqlite3_exec(m_connection.get(), sql, nullptr, nullptr, nullptr) != SQLITE_OK) Fail();
}

// The message belongs to the latest call on the connection, so Fail has to come before any other
// call.
void Database::Fail() const { throw DataError(sqlite3_errmsg(m_connection.get())); }

}  // namespace game::server
