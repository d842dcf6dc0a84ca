#include "standin/server/Conversation.h"

#include <utility>

#include "core/Log.h"
#include "engine/base/Encoding.h"
#include "protocol/core/Account.h"
#include "standin/server/Missions.h"
#include "standin/server/Newcomer.h"
#include "standin/server/Platforms.h"

namespace game::server {

using namespace protocol;

struct Conversation::Request {
  Ref<MessagePacket> Message;
  Ref<AuthenticationSessionInfo> Session;  // empty before the first login
  Bytes Mark;                              // the same for the same bytes
};

namespace {

std::string NewSessionKey() { return engine::HashOf(engine::RandomBytes(32)); }

std::string Pack(Ref<MessagePacket> message, const List<Ref<MissionInfo>>& missions = {}) {
  ResultPacket result{.IsSuccess = true, .ErrorType = Reason::kNoError, .ResultMessage = std::move(message)};
  if (!missions.empty()) result.UpdateInfo = MakeRef(UserUpdateInfo{.MissionList = missions});
  return Encode(result);
}

Ref<AuthenticationSessionInfo> SessionOf(const RequestPacket& packet) {
  if (!packet.AuthInfo || packet.AuthInfo->AuthType != AuthenticaionType::kSession) return {};
  return Decode<AuthenticationSessionInfo>(packet.AuthInfo->Payload.Str());
}

// Those that speak for themselves: no session is asked for, and none is touched.
bool IsOutside(MessageType type) {
  return type == MessageType::kUserJoinRequest || type == MessageType::kUserLoginRequest ||
         type == MessageType::kPlatformLoadAccountRequest || type == MessageType::kPlatformCheckRequest;
}

Ref<const Account> Known(const Accounts& accounts, const Text& id, const Text& password) {
  const auto account = accounts.FindID(id);
  Require(!!account, Reason::kUserNotExists);
  Require(account->Password == password, Reason::kUserInvalidPassword);
  Require(!account->IsDeleted, Reason::kUserDeleted);
  return account;
}

}  // namespace

Conversation::Conversation(const ServerTables& data, Accounts& accounts, PList scenario)
    : m_data(data), m_accounts(accounts), m_scenario(std::move(scenario)) {}

std::string Conversation::Refuse(Reason reason) const { return Encode(ResultPacket{.ErrorType = reason}); }

std::string Conversation::Answer(std::string_view bytes, GameServer::Exchange& told) {
  told.Answer = Reason::kNoError;
  try {
    const auto packet = Decode<RequestPacket>(bytes);
    Require(!!packet->RequestMessage, Reason::kInvalidRequsetPacket);
    const Request request{packet->RequestMessage, SessionOf(*packet), Bytes(engine::HashOf(bytes))};
    told.Message = request.Message->MessageType;
    told.Payload = request.Message->Payload.Str();
    if (request.Session) told.RequestNum = request.Session->RequestNum;
    if (told.Message == MessageType::kUserReloginRequest) return Relogin(request);
    if (IsOutside(told.Message)) return Pack(Outside(*request.Message));
    return InSession(request);
  } catch (const Refusal& refusal) {
    told.Answer = refusal.Why;
  } catch (const WireError&) {
    told.Answer = Reason::kInvalidRequsetPacket;
  } catch (const std::exception& error) {
    LogError("the server cannot answer message " + std::to_string(static_cast<int>(told.Message)) + ": " +
             error.what());
    told.Answer = Reason::kUnknownLogicError;
  }
  return Refuse(told.Answer);
}

void Conversation::DropSession(std::string_view bytes) {
  const auto packet = Decode<RequestPacket>(bytes);
  const auto session = SessionOf(*packet);
  const auto known = session ? m_accounts.Find(session->UID) : Ref<const Account>();
  if (!known) return;
  const auto account = Accounts::Copy(*known);
  account->IsSessionDropped = true;
  m_accounts.Put(account);
}

std::string Conversation::InSession(const Request& request) {
  Require(!!request.Session, Reason::kSessionNotExists);
  const auto account = m_accounts.Find(request.Session->UID);
  Require(!!account, Reason::kSessionKeyInvalid);
  if (account->LastRequest == request.Mark) return account->LastAnswer.Str();
  Require(account->Player->SessionKey == request.Session->SessionKey, Reason::kSessionKeyInvalid);
  Require(!account->IsSessionDropped, Reason::kSessionExpired);
  // A request that never arrived leaves a gap, and the player goes on; an old one must not count again.
  Require(request.Session->RequestNum > account->RequestNum, Reason::kSessionRequestDuplicate);
  Turn turn(m_data, m_accounts, *account);
  const auto answer = m_answers.To(turn, *request.Message);
  OpenMissions(turn);
  std::string packed = Keep(request, turn.Mine, Pack(answer, turn.ChangedMissions));
  turn.Commit();
  return packed;
}

std::string Conversation::Keep(const Request& request, Account& account, std::string answer) const {
  account.RequestNum = request.Session ? request.Session->RequestNum : 0;
  account.LastRequest = request.Mark;
  account.LastAnswer = Bytes(answer);
  return answer;
}

std::string Conversation::Relogin(const Request& request) {
  const auto wish = Decode<UserReloginRequestMessage>(request.Message->Payload.Str());
  const auto known = Known(m_accounts, wish->ID, wish->Password);
  if (known->LastRequest == request.Mark) return known->LastAnswer.Str();
  Require(known->Player->SessionKey == wish->LastSessionKey, Reason::kUserAlreadyRelogin);
  const auto account = Accounts::Copy(*known);
  account->Player->SessionKey = NewSessionKey();
  account->IsSessionDropped = false;
  std::string answer =
      Keep(request, *account, Pack(PackMessage(UserReloginResultMessage{account->Player->SessionKey})));
  account->RequestNum = 0;
  m_accounts.Put(account);
  return answer;
}

UserLoginResultMessage Conversation::Login(const UserLoginRequestMessage& request) {
  Turn turn(m_data, m_accounts, *Known(m_accounts, request.ID, request.Password));
  BeginDay(turn);
  if (turn.Player.SessionKey.IsEmpty()) turn.Player.ServerIndex = request.ServerIndex;  // chosen once
  turn.Player.SessionKey = NewSessionKey();
  turn.Player.ServerTime = turn.Now;
  const bool isLinked = turn.Mine.Platforms.Contains(PlatformName(request.PlatformInfo));
  turn.Player.Platform = isLinked ? request.PlatformInfo->PlatformType : PlatformType::kGuest;
  turn.Mine.RequestNum = 0;
  turn.Mine.LastRequest = {};
  turn.Mine.LastAnswer = {};
  turn.Mine.IsSessionDropped = false;
  turn.Commit();
  return turn.Player;
}

UserJoinResultMessage Conversation::Join(const UserJoinRequestMessage& request) {
  Require(!request.Id.IsEmpty() && !request.Password.IsEmpty(), Reason::kInvalidAuthData);
  const auto known = m_accounts.FindID(request.Id);
  Require(!known || known->Password == request.Password, Reason::kUserDuplicateID);  // asked again, it is there already
  if (!known) MakeAccount(m_data, m_accounts, request.Id, request.Password, m_scenario);
  return {};
}

Ref<MessagePacket> Conversation::Outside(const MessagePacket& message) {
  const std::string& payload = message.Payload.Str();
  switch (message.MessageType) {
    case MessageType::kUserJoinRequest: return PackMessage(Join(*Decode<UserJoinRequestMessage>(payload)));
    case MessageType::kUserLoginRequest: return PackMessage(Login(*Decode<UserLoginRequestMessage>(payload)));
    case MessageType::kPlatformCheckRequest:
      return PackMessage(CheckPlatform(m_accounts, *Decode<PlatformCheckRequestMessage>(payload)));
    default: return PackMessage(LoadAccount(m_accounts, *Decode<PlatformLoadAccountRequestMessage>(payload)));
  }
}

}  // namespace game::server
