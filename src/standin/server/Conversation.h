#pragma once

#include <string>
#include <string_view>

#include "core/PList.h"
#include "protocol/core/Account.h"
#include "standin/GameServer.h"
#include "standin/server/Answers.h"

namespace game::server {

// Who may ask, and how often the same thing counts. A client posts a request again when the answer got lost, so the
// last answer is kept with the bytes that it answered; the number alone is not enough, since some messages do not raise
// it.
class Conversation {
 public:
  Conversation(const ServerTables& data, Accounts& accounts, PList scenario);

  // From bytes to bytes, of a RequestPacket and a ResultPacket. Never throws.
  std::string Answer(std::string_view request, GameServer::Exchange& told);
  std::string Refuse(Reason reason) const;
  // From now on the session of this request is gone.
  void DropSession(std::string_view request);

 private:
  struct Request;
  std::string InSession(const Request& request);
  std::string Relogin(const Request& request);
  std::string Keep(const Request& request, Account& account, std::string answer) const;
  Ref<protocol::MessagePacket> Outside(const protocol::MessagePacket& message);
  protocol::UserJoinResultMessage Join(const protocol::UserJoinRequestMessage& request);
  protocol::UserLoginResultMessage Login(const protocol::UserLoginRequestMessage& request);

  const ServerTables& m_data;
  Accounts& m_accounts;
  PList m_scenario;
  Answers m_answers;
};

}  // namespace game::server
