#include "standin/server/Accounts.h"

#include <utility>

#include "engine/base/Files.h"
#include "protocol/CopyData.h"
#include "protocol/Wire.h"

namespace game::server {

struct AccountFile {
  List<Ref<Account>> Accounts{};
};

}  // namespace game::server

namespace protocol {
PROTOCOL_CODEC(game::server::Account)
PROTOCOL_CODEC(game::server::AccountFile)
}  // namespace protocol

namespace game::server {

Accounts::Accounts(std::filesystem::path path) : m_file(std::move(path)) {
  if (m_file.empty()) return;
  m_lock.emplace(m_file);
  if (!m_lock->IsHeld()) throw DataError("another game is running with the players of " + m_file.string());
  const auto content = engine::ReadFile(m_file);
  if (!content) return;
  try {
    const auto file = protocol::Decode<AccountFile>(*content);
    for (const auto& account : file->Accounts) Put(account);
  } catch (const std::exception& error) {
    throw DataError("the accounts in " + m_file.string() + " cannot be read: " + error.what() +
                    ". Without that file all begin anew.");
  }
  m_isChanged = false;
}

Ref<const Account> Accounts::Find(std::string_view uid) const {
  const auto* found = m_accounts.Find(uid);
  return found ? *found : Ref<const Account>();
}

Ref<const Account> Accounts::FindID(std::string_view id) const {
  const auto* uid = m_uids.Find(id);
  return uid ? Find(*uid) : Ref<const Account>();
}

Ref<const Account> Accounts::FindIf(const std::function<bool(const Account&)>& test) const {
  for (const auto& [uid, account] : m_accounts) {
    if (test(*account)) return account;
  }
  return {};
}

Ref<Account> Accounts::Copy(const Account& account) { return protocol::CopyData(account); }

void Accounts::Put(Ref<Account> account) {
  const std::string& uid = account->Player->UID;
  m_uids.Set(account->ID, uid);
  m_accounts.Set(uid, std::move(account));
  m_isChanged = true;
}

std::string Accounts::TakeUnsaved() {
  if (m_file.empty() || !std::exchange(m_isChanged, false)) return {};
  AccountFile file;
  for (const auto& [uid, account] : m_accounts) file.Accounts.push_back(account);
  return protocol::Encode(file);
}

void Accounts::Write(std::string_view content) const { engine::WriteFile(m_file, content); }

}  // namespace game::server
