#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Files.h"
#include "standin/server/Database.h"
#include "standin/server/ListIndex.h"

namespace game::server {

// All that the server keeps: the accounts, and the records that belong to no account. It holds them encoded, in memory
// and in a file. Everybody else reads and changes them through a Transaction.
class Store {
 public:
  using Contents = std::map<std::string, std::string, std::less<>>;  // by key

  // Without a file name nothing outlives the store. Throws DataError for a file that is damaged or cannot be read, and
  // while another server has it.
  Store(const ServerTables& data, const std::filesystem::path& file);

  const Contents& OfKind(std::string_view kind) const;
  const ListIndex& Index() const { return m_index; }

  // The file takes the rows first, and the memory after it. Throws DataError when the file does not, and then nothing
  // has changed.
  void Write(std::vector<StoredRow> rows);
  // Puts a record on the lists as if the row had been written, and back to where its stored content belongs.
  void ListAs(const StoredRow& row);
  void ListAsStored(std::string_view kind, const std::string& key);

 private:
  void Open(const std::filesystem::path& file);
  std::vector<lists::Listing> ListingsOf(const StoredRow& row) const;
  void Remember(StoredRow row, const std::vector<lists::Listing>& listings);

  const ServerTables& m_data;
  std::optional<engine::FileLock> m_lock;
  std::optional<Database> m_database;
  std::map<std::string, Contents, std::less<>> m_kinds;
  ListIndex m_index;
};

}  // namespace game::server
