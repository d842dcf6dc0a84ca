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
  Conversation(const ServerTables& data, Accounts& accounts, PList scenario,
               RandomUtility::IntRandomSourceDelegate randomSource);

  // From bytes to bytes, of a RequestPacket and a ResultPacket. Never throws. Of the faults it knows those of the game.
  std::string Answer(std::string_view request, const GameServer::Fault& fault, GameServer::Exchange& told);

 private:
  struct Request;
  std::string AnswerTo(const Request& request);
  std::string InSession(const Request& request);
  std::string Play(const Request& request, const Ref<Account>& account);
  std::string Relogin(const Request& request);
  static std::string Keep(const Request& request, Account& account, std::string answer);
  Ref<protocol::MessagePacket> Outside(const protocol::MessagePacket& message);
  protocol::UserJoinResultMessage Join(const protocol::UserJoinRequestMessage& request);
  protocol::UserLoginResultMessage Login(const protocol::UserLoginRequestMessage& request);

  const ServerTables& m_data;
  Accounts& m_accounts;
  PList m_scenario;
  RandomUtility::IntRandomSourceDelegate m_randomSource;
  Answers m_answers;
};

}  // namespace game::server
