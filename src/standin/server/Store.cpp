/*
 * Holds the encoded records by kind and key, and keeps the index of lists in step with them. At
 * the start the rows of the database pass through ListingsOf and Remember. Later changes take the
 * same way, with the database written in between, so the memory takes no change that the file
 * refused. ListAs and ListAsStored touch only the index and leave the contents as they are.
 */
#include "standin/server/Store.h"

#include <utility>

#include "protocol/Wire.h"

namespace game::server {

// The file of earlier versions, which held all accounts in one record.
struct OldAccountFile {
  List<Bytes> Accounts{};
};

}  // namespace game::server

namespace protocol {
PROTOCOL_CODEC(game::server::Account)
}  // namespace protocol

namespace game::server {

namespace {

std::vector<StoredRow> RowsOfOldFile(std::string_view content) {
  const auto file = protocol::Decode<OldAccountFile>(content);
  // Content that decodes to no accounts is taken for a foreign file and refused, so that it is not
  // replaced by an empty database.
  if (file->Accounts.empty()) throw DataError("this is no file of accounts");
  std::vector<StoredRow> rows;
  for (const Bytes& account : file->Accounts) {
    // The account is decoded only to learn its key. The stored bytes stay as they were.
    rows.push_back({std::string(Account::kKind), protocol::Decode<Account>(account.Str())->Player->UID, account.Str()});
  }
  return rows;
}

// Makes the database when there is none yet. A file of the old form hands its accounts over and is kept beside it.
void EnsureDatabase(const std::filesystem::path& file) {
  const auto content = engine::ReadFile(file);
  if (!content) return Database::Create(file, {});
  if (Database::IsDatabase(*content)) return;
  const auto rows = RowsOfOldFile(*content);
  // The copy must be written before Create puts the database in the same place, or a failure would
  // cost the old accounts.
  if (!engine::WriteFile(file.string() + ".old", *content)) throw DataError("no copy of the old file can be kept");
  Database::Create(file, rows);
}

}  // namespace

Store::Store(const ServerTables& data, const std::filesystem::path& file) : m_data(data) {
  if (file.empty()) return;
  // The lock comes before Open, which may create or convert the file.
  m_lock.emplace(file);
  if (!m_lock->IsHeld()) throw DataError("another game is running with the players of " + file.string());
  try {
    Open(file);
  } catch (const std::exception& error) {
    throw DataError("the accounts in " + file.string() + " cannot be used: " + error.what() +
                    ". Without that file all begin anew.");
  }
  // Only the holder of the lock may do this, as unfinished writes could otherwise belong to a
  // server that is still running.
  engine::RemoveUnfinishedWritesOf(file);
}

void Store::Open(const std::filesystem::path& file) {
  EnsureDatabase(file);
  m_database.emplace(file, [this](StoredRow row) {
    // The listings are worked out first, because the row is moved away in the next step.
    const auto listings = ListingsOf(row);
    Remember(std::move(row), listings);
  });
}

const Store::Contents& Store::OfKind(std::string_view kind) const {
  // The result is a reference, so an unknown kind needs an empty map that outlives the call.
  static const Contents kNone;
  const auto found = m_kinds.find(kind);
  return found == m_kinds.end() ? kNone : found->second;
}

void Store::Write(std::vector<StoredRow> rows) {
  // This decodes the accounts as the next start will, so one that would stop that start is never written.
  std::vector<std::vector<lists::Listing>> listings;
  for (const StoredRow& row : rows) listings.push_back(ListingsOf(row));
  try {
    if (m_database && !rows.empty()) m_database->Write(rows);
  } catch (const DataError& error) {
    throw DataError(std::string("the change cannot be stored: ") + error.what());
  }
  for (std::size_t i = 0; i < rows.size(); ++i) Remember(std::move(rows[i]), listings[i]);
}

void Store::ListAs(const StoredRow& row) { m_index.Set(row.Kind, row.Key, ListingsOf(row)); }

void Store::ListAsStored(std::string_view kind, const std::string& key) {
  const Contents& contents = OfKind(kind);
  const auto stored = contents.find(key);
  // A key that is not stored becomes a row without content, which has no listings and so leaves
  // the lists.
  ListAs({std::string(kind), key, stored == contents.end() ? std::nullopt : std::optional(stored->second)});
}

std::vector<lists::Listing> Store::ListingsOf(const StoredRow& row) const {
  if (!row.Content) return {};
  if (row.Kind == Account::kKind) return lists::ListingsOf(m_data, *protocol::Decode<Account>(*row.Content));
  if (row.Kind == ArenaEntry::kKind) return lists::ListingsOf(*protocol::Decode<ArenaEntry>(*row.Content));
  // Records of other kinds appear on no list.
  return {};
}

void Store::Remember(StoredRow row, const std::vector<lists::Listing>& listings) {
  m_index.Set(row.Kind, row.Key, listings);
  Contents& contents = m_kinds[row.Kind];
  // A row without content stands for a deletion.
  if (row.Content) {
    contents[row.Key] = std::move(*row.Content);
  } else {
    contents.erase(row.Key);
  }
}

}  // namespace game::server
