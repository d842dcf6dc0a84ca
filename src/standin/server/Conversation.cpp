#include "standin/server/Conversation.h"

#include <functional>
#include <utility>

#include "core/Log.h"
#include "engine/base/Encoding.h"
#include "protocol/Base64Url.h"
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
  GameServer::Fault Fault;
  GameServer::Exchange& Told;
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

std::string Refuse(Reason reason) { return Encode(ResultPacket{.ErrorType = reason}); }

// Why the action came to nothing; kNoError when it did not.
template <class Action>
Reason Attempt(Action action) {
  try {
    action();
    return Reason::kNoError;
  } catch (const Refusal& refusal) {
    return refusal.Why;
  } catch (const WireError&) {
    return Reason::kInvalidRequsetPacket;
  } catch (const std::exception& error) {
    LogError(std::string("the game server could not answer: ") + error.what());
    return Reason::kUnknownLogicError;
  }
}

}  // namespace

Conversation::Conversation(const ServerTables& data, Accounts& accounts, PList scenario,
                           RandomUtility::IntRandomSourceDelegate randomSource)
    : m_data(data), m_accounts(accounts), m_scenario(std::move(scenario)), m_randomSource(std::move(randomSource)) {}

std::string Conversation::Answer(std::string_view bytes, const GameServer::Fault& fault, GameServer::Exchange& told) {
  std::string answer;
  const Reason problem = Attempt([&] {
    const auto packet = Decode<RequestPacket>(bytes);
    Require(!!packet->RequestMessage, Reason::kInvalidRequsetPacket);
    const Request request{packet->RequestMessage, SessionOf(*packet), Bytes(engine::HashOf(bytes)), fault, told};
    told.Message = request.Message->MessageType;
    told.Payload = request.Message->Payload.Str();
    if (request.Session) told.RequestNum = request.Session->RequestNum;
    answer = AnswerTo(request);
  });
  if (problem != Reason::kNoError) answer = Refuse(problem);
  told.Answer = Decode<ResultPacket>(answer)->ErrorType;
  return answer;
}

std::string Conversation::AnswerTo(const Request& request) {
  const MessageType type = request.Message->MessageType;
  const bool isOutside = IsOutside(type);
  if (!isOutside && type != MessageType::kUserReloginRequest) return InSession(request);
  Require(request.Fault.What != GameServer::Fault::Kind::kRefuse, request.Fault.Error);
  return isOutside ? Pack(Outside(*request.Message)) : Relogin(request);
}

// Numbers rise by one. What was refused has its number too.
std::string Conversation::InSession(const Request& request) {
  Require(!!request.Session, Reason::kSessionNotExists);
  const auto known = m_accounts.Find(request.Session->UID);
  Require(!!known, Reason::kSessionKeyInvalid);
  const auto account = Accounts::Copy(*known);
  if (request.Fault.What == GameServer::Fault::Kind::kDropSession) {
    account->IsSessionDropped = true;
    m_accounts.Put(account);
  }
  if (account->LastRequest == request.Mark) return account->LastAnswer.Str();
  Require(account->Player->SessionKey == request.Session->SessionKey, Reason::kSessionKeyInvalid);
  Require(!account->IsDeleted, Reason::kUserDeleted);
  Require(!account->IsSessionDropped, Reason::kSessionExpired);
  Require(request.Session->RequestNum > account->RequestNum, Reason::kSessionRequestDuplicate);
  Require(request.Session->RequestNum == account->RequestNum + 1, Reason::kSessionRequestMissing);
  return Play(request, account);
}

std::string Conversation::Play(const Request& request, const Ref<Account>& account) {
  std::string answer;
  const Reason problem = Attempt([&] {
    Require(request.Fault.What != GameServer::Fault::Kind::kRefuse, request.Fault.Error);
    Turn turn(m_data, m_accounts, *account);
    turn.RandomSource = std::ref(m_randomSource);  // A source may keep state from one request to the next.
    const auto message = m_answers.To(turn, *request.Message);
    OpenMissions(turn);
    answer = Keep(request, turn.Mine, Pack(message, turn.ChangedMissions));
    turn.Commit();
    for (const auto& battle : turn.Reports) request.Told.Battles.push_back(ToBase64Url(Encode(*battle)));
  });
  if (problem == Reason::kNoError) return answer;
  answer = Keep(request, *account, Refuse(problem));
  m_accounts.Put(account);
  return answer;
}

std::string Conversation::Keep(const Request& request, Account& account, std::string answer) {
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
