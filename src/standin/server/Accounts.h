#pragma once

#include <filesystem>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "core/OrderedMap.h"
#include "core/Ref.h"
#include "engine/base/Files.h"
#include "standin/server/Account.h"

namespace game::server {

// All players, and the file that keeps them. Whoever wants to change one asks for a copy and puts it back, so that half
// a change never counts.
class Accounts {
 public:
  // Reads the file when there is one; without a name nothing is kept. Throws DataError for a damaged file, and
  // while another server has it.
  explicit Accounts(std::filesystem::path file);

  // By what others know the player by; empty without one.
  Ref<const Account> Find(std::string_view uid) const;
  // By anything else.
  Ref<const Account> FindIf(const std::function<bool(const Account&)>& test) const;
  Ref<const Account> FindID(std::string_view id) const;
  const OrderedMap<std::string, Ref<Account>>& All() const { return m_accounts; }

  static Ref<Account> Copy(const Account& account);
  void Put(Ref<Account> account);

  // What the file should hold; empty when it holds all that already.
  std::string TakeUnsaved();
  void Write(std::string_view content) const;

 private:
  std::filesystem::path m_file;
  std::optional<engine::FileLock> m_lock;
  OrderedMap<std::string, Ref<Account>> m_accounts;  // by uid
  OrderedMap<std::string, std::string> m_uids;       // of the ids
  bool m_isChanged = false;
};

}  // namespace game::server
