#pragma once

#include <string>
#include <string_view>

#include "core/PList.h"
#include "protocol/core/Account.h"
#include "standin/GameServer.h"
#include "standin/server/Answers.h"

namespace game::server {

// Decides who may ask, and that a repeated request counts once. A client posts a request again when the answer got
// lost, so the last answer is kept with the bytes that it answered; the number alone is not enough, since each session
// counts anew. No answer goes out before the changes of its request are stored.
class Conversation {
 public:
  Conversation(const ServerTables& data, Store& store, PList scenario,
               RandomUtility::IntRandomSourceDelegate randomSource);

  // From bytes to bytes, of a RequestPacket and a ResultPacket. Never throws. Of the faults it handles kRefuse and
  // kDropSession; the others are the GameServer's.
  std::string Answer(std::string_view request, const GameServer::Fault& fault, GameServer::Exchange& told);
  // Until this is called, TestSettingRequest is refused.
  void AllowGrants() { m_allowsGrants = true; }

 private:
  struct Request;
  std::string AnswerTo(const Request& request);
  std::string InSession(const Request& request);
  void DropSession(std::string_view uid);
  void RequireNextNumber(const protocol::AuthenticationSessionInfo& session, const Account& account) const;
  std::string Play(const Request& request, Transaction& records);
  std::string KeepRefusal(const Request& request, Reason reason);
  static std::string Relogin(const Request& request, Transaction& records);
  static std::string Keep(const Request& request, Account& account, std::string answer);
  Ref<protocol::MessagePacket> Outside(const protocol::MessagePacket& message, Transaction& records);
  protocol::UserJoinResultMessage Join(const protocol::UserJoinRequestMessage& request, Transaction& records);
  protocol::UserLoginResultMessage Login(const protocol::UserLoginRequestMessage& request, Transaction& records);

  const ServerTables& m_data;
  Store& m_store;
  PList m_scenario;
  RandomUtility::IntRandomSourceDelegate m_randomSource;
  Answers m_answers;
  bool m_allowsGrants = false;
  // By session key, the number of the last request of which not even the refusal could be stored.
  OrderedMap<std::string, std::int32_t> m_unstored;
};

}  // namespace game::server
