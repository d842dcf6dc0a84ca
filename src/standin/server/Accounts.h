#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "standin/server/Account.h"
#include "standin/server/Lists.h"
#include "standin/server/Transaction.h"

namespace game::server {

// Finds the accounts of a Transaction without walking through them. The lists of Lists.h follow a change only when it
// has been committed.
class Accounts {
 public:
  using Test = std::function<bool(const Account&)>;

  explicit Accounts(Transaction& records) : m_records(records) {}

  // By what others know the player by; empty without one.
  Ref<const Account> Find(std::string_view uid) const { return m_records.Read<Account>(uid); }
  // By what the player logs in with.
  Ref<const Account> FindID(std::string_view id) const { return First(lists::WithID(id)); }

  // The first accounts of a list that pass the test. Each that fails it costs time too, so only few may.
  List<Ref<const Account>> Top(const std::string& list, std::size_t most, const Test& test = {}) const;
  // Only for a list that is known to be short.
  List<Ref<const Account>> Whole(const std::string& list) const;
  Ref<const Account> First(const std::string& list) const;
  // The first account of each list whose name begins with the prefix.
  List<Ref<const Account>> FirstOfEach(std::string_view prefix) const;

  // The uid for the next new account.
  std::string FreeUid() const;

 private:
  Transaction& m_records;
};

}  // namespace game::server
