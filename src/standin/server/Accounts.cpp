/*
 * Turns the uids of the sorted lists into accounts. The order comes from the committed lists while
 * Find reads through the transaction, so a test may see newer data than the order reflects.
 */
#include "standin/server/Accounts.h"

#include <limits>

namespace game::server {

List<Ref<const Account>> Accounts::Top(const std::string& list, std::size_t most, const Test& test) const {
  List<Ref<const Account>> accounts;
  m_records.Lists().Walk(list, [&](const std::string& uid) {
    // Stands before the read, so no account is loaded once the places are filled; with most at 0
    // the list stays empty.
    if (accounts.size() == most) return false;
    const auto account = Find(uid);
    if (!test || test(*account)) accounts.push_back(account);
    return true;
  });
  return accounts;
}

List<Ref<const Account>> Accounts::Whole(const std::string& list) const {
  return Top(list, std::numeric_limits<std::size_t>::max());
}

Ref<const Account> Accounts::First(const std::string& list) const {
  const auto accounts = Top(list, 1);
  return accounts.empty() ? Ref<const Account>() : accounts[0];
}

List<Ref<const Account>> Accounts::FirstOfEach(std::string_view prefix) const {
  List<Ref<const Account>> accounts;
  for (const std::string& uid : m_records.Lists().FirstOfEach(prefix)) accounts.push_back(Find(uid));
  return accounts;
}

std::string Accounts::FreeUid() const {
  constexpr std::size_t kFirstUid = 100'001;
  // Starting from the committed number of accounts spares most tries: with 3 accounts the first
  // try is 100004.
  std::size_t uid = kFirstUid + m_records.Committed().OfKind(Account::kKind).size();
  while (Find(std::to_string(uid))) ++uid;  // this transaction may have added some
  return std::to_string(uid);
}

}  // namespace game::server
