/*
 * Turns the bytes of one posted request into the bytes of its answer. Answer decodes the packet
 * and turns exceptions into refusals; AnswerTo then sends joining, logging in and platform
 * requests to Outside, relogins to Relogin and the rest to InSession, which checks the session and
 * lets Play run the game's handlers in a transaction. The account keeps the number, the mark and
 * the answer of its last request, so the same bytes posted again get the same answer without being
 * played twice. Refusals made while playing are kept in the same way.
 */
#include "standin/server/Conversation.h"

#include <algorithm>
#include <functional>
#include <utility>

#include "core/Log.h"
#include "engine/base/Encoding.h"
#include "protocol/Base64Url.h"
#include "protocol/core/Account.h"
#include "protocol/core/MessageType.h"
#include "standin/server/LevelSync.h"
#include "standin/server/Missions.h"
#include "standin/server/Newcomer.h"
#include "standin/server/Platforms.h"

namespace game::server {

using namespace protocol;

// Carries one request through the steps below. Told is a reference to the caller's record, so it
// can be filled in although the request itself is passed as const.
struct Conversation::Request {
  Ref<MessagePacket> Message;
  Ref<AuthenticationSessionInfo> Session;  // empty before the first login
  Bytes Mark;                              // tells whether the same bytes are posted again
  GameServer::Fault Fault;
  GameServer::Exchange& Told;
};

namespace {

// A new key on every login and relogin shuts out the former session, because InSession compares
// the key that is sent with the one in the player's record.
std::string NewSessionKey() { return engine::HashOf(engine::RandomBytes(32)); }

// The answer carries UpdateInfo only when missions are passed in.
std::string Pack(Ref<MessagePacket> message, const List<Ref<MissionInfo>>& missions = {}) {
  ResultPacket result{.IsSuccess = true, .ErrorType = Reason::kNoError, .ResultMessage = std::move(message)};
  if (!missions.empty()) result.UpdateInfo = MakeRef(UserUpdateInfo{.MissionList = missions});
  return Encode(result);
}

// Any other way of authentication gives an empty session, which InSession refuses.
Ref<AuthenticationSessionInfo> SessionOf(const RequestPacket& packet) {
  if (!packet.AuthInfo || packet.AuthInfo->AuthType != AuthenticaionType::kSession) return {};
  return Decode<AuthenticationSessionInfo>(packet.AuthInfo->Payload.Str());
}

// Whether the message needs neither a session nor a kept answer: a repeated one is handled again.
bool IsOutside(MessageType type) {
  return type == MessageType::kUserJoinRequest || type == MessageType::kUserLoginRequest ||
         type == MessageType::kPlatformLoadAccountRequest || type == MessageType::kPlatformCheckRequest;
}

// Finds the account for an ID and password. The password is checked before the deletion, so only
// somebody who knows it learns that the account was deleted. The result is const; whoever wants to
// change the account has to go through the transaction.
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
    // Only unexpected errors are logged. Their text stays in the log, and the client is told no
    // more than kUnknownLogicError.
    LogError(std::string("the game server could not answer: ") + error.what());
    return Reason::kUnknownLogicError;
  }
}

}  // namespace

Conversation::Conversation(const ServerTables& data, Store& store, PList scenario,
                           RandomUtility::IntRandomSourceDelegate randomSource)
    : m_data(data), m_store(store), m_scenario(std::move(scenario)), m_randomSource(std::move(randomSource)) {}

std::string Conversation::Answer(std::string_view bytes, const GameServer::Fault& fault, GameServer::Exchange& told) {
  std::string answer;
  const Reason problem = Attempt([&] {
    const auto packet = Decode<RequestPacket>(bytes);
    Require(!!packet->RequestMessage, Reason::kInvalidRequsetPacket);
    // The mark is a hash of the whole post, so a request counts as repeated only if it is the same
    // byte for byte.
    const Request request{packet->RequestMessage, SessionOf(*packet), Bytes(engine::HashOf(bytes)), fault, told};
    // Filled in before the request is handled, so the caller learns what was asked even when it is
    // refused.
    told.Message = request.Message->MessageType;
    told.Payload = request.Message->Payload.Str();
    if (request.Session) told.RequestNum = request.Session->RequestNum;
    answer = AnswerTo(request);
  });
  if (problem != Reason::kNoError) answer = Refuse(problem);
  // Read from the answer and not from the problem above, because InSession returns kept refusals
  // as ordinary answers and no problem shows here.
  told.Answer = Decode<ResultPacket>(answer)->ErrorType;
  return answer;
}

std::string Conversation::AnswerTo(const Request& request) {
  const MessageType type = request.Message->MessageType;
  const bool isOutside = IsOutside(type);
  if (!isOutside && type != MessageType::kUserReloginRequest) return InSession(request);
  // Requests in a session meet this fault later, in Play, where the refusal is kept and takes a
  // number. Here there is nothing to keep.
  Require(request.Fault.What != GameServer::Fault::Kind::kRefuse, request.Fault.Error);
  Transaction records(m_store);
  std::string answer = isOutside ? Pack(Outside(*request.Message, records)) : Relogin(request, records);
  records.Commit();
  return answer;
}

std::string Conversation::InSession(const Request& request) {
  Require(!!request.Session, Reason::kSessionNotExists);
  // Has to be committed before the transaction below opens, so that the account read there is
  // already marked as dropped.
  if (request.Fault.What == GameServer::Fault::Kind::kDropSession) DropSession(request.Session->UID);
  Transaction records(m_store);
  const auto account = records.Read<Account>(request.Session->UID);
  Require(!!account, Reason::kSessionKeyInvalid);
  // Stands before the checks of key and number. A repeated request has the number that was already
  // taken and would otherwise be refused as a duplicate, although the client may just have missed
  // the answer.
  if (account->LastRequest == request.Mark) return account->LastAnswer.Str();
  Require(account->Player->SessionKey == request.Session->SessionKey, Reason::kSessionKeyInvalid);
  Require(!account->IsDeleted, Reason::kUserDeleted);
  Require(!account->IsSessionDropped, Reason::kSessionExpired);
  RequireNextNumber(*request.Session, *account);
  std::string answer;
  // From here on the request owns its number, so a refusal is stored together with it. The checks
  // above throw instead and leave the account's number as it was.
  const Reason problem = Attempt([&] { answer = Play(request, records); });
  return problem == Reason::kNoError ? answer : KeepRefusal(request, problem);
}

// Uses a transaction of its own, so the mark stays even though the request that caused it is
// refused. For an unknown UID nothing is changed.
void Conversation::DropSession(std::string_view uid) {
  Transaction records(m_store);
  if (records.Read<Account>(uid)) records.Change<Account>(uid).IsSessionDropped = true;
  records.Commit();
}

// Numbers rise by one. What was refused has its number too, and what could not be stored stays refused.
void Conversation::RequireNextNumber(const AuthenticationSessionInfo& session, const Account& account) const {
  std::int32_t last = account.RequestNum;
  // Holds, for a session key, the number of a request whose refusal could not be stored. Suppose
  // the account says 7 and request 8 ended that way: 8 sent again gets the same error, and 9 is
  // accepted because the last number counts as 8.
  if (const std::int32_t* unstored = m_unstored.Find(session.SessionKey)) {
    Require(session.RequestNum != *unstored, Reason::kUnknownLogicError);
    last = std::max(last, *unstored);
  }
  Require(session.RequestNum > last, Reason::kSessionRequestDuplicate);
  // With 8 as the last number, 8 is a duplicate, 10 means that one is missing, and only 9 passes.
  Require(session.RequestNum == last + 1, Reason::kSessionRequestMissing);
}

std::string Conversation::Play(const Request& request, Transaction& records) {
  Require(request.Fault.What != GameServer::Fault::Kind::kRefuse, request.Fault.Error);
  Require(m_allowsGrants || request.Message->MessageType != MessageType::kTestSettingRequest,
          Reason::kInvalidRequestMessage);
  Turn turn(m_data, records, request.Session->UID);
  turn.RandomSource = std::ref(m_randomSource);  // A source may keep state from one request to the next.
  if (RenewMissions(turn)) OpenMissions(turn);   // The answer may count for those of the new day.
  const auto message = m_answers.To(turn, *request.Message);
  // Comes before the answer is packed, since Pack takes the changed missions from the turn.
  OpenMissions(turn);
  // The answer is kept in the same transaction as the changes it speaks of, so both are stored or
  // neither is.
  std::string answer = Keep(request, turn.Mine, Pack(message, turn.ChangedMissions));
  std::vector<std::string> battles;
  for (const auto& battle : turn.Reports) battles.push_back(ToBase64Url(Encode(*battle)));
  records.Commit();
  // Handed over only after the commit, so the caller never sees battles of a turn that was not
  // stored.
  request.Told.Battles = std::move(battles);
  return answer;
}

// A transaction of its own leaves out whatever the refused request had changed.
std::string Conversation::KeepRefusal(const Request& request, Reason reason) {
  Transaction records(m_store);
  std::string answer = Keep(request, records.Change<Account>(request.Session->UID), Refuse(reason));
  if (Attempt([&] { records.Commit(); }) == Reason::kNoError) return answer;
  // The store could not take the refusal, so its number is remembered in memory. RequireNextNumber
  // then lets the client go on with the next one.
  m_unstored.Set(request.Session->SessionKey, request.Session->RequestNum);
  return Refuse(Reason::kUnknownLogicError);
}

std::string Conversation::Keep(const Request& request, Account& account, std::string answer) {
  // A relogin may come without a session, in which case the number is 0.
  account.RequestNum = request.Session ? request.Session->RequestNum : 0;
  account.LastRequest = request.Mark;
  account.LastAnswer = Bytes(answer);
  return answer;
}

std::string Conversation::Relogin(const Request& request, Transaction& records) {
  const auto wish = Decode<UserReloginRequestMessage>(request.Message->Payload.Str());
  const auto known = Known(Accounts(records), wish->ID, wish->Password);
  // Stands before the check of the key, because the first relogin has already replaced it. The
  // same bytes sent again would otherwise be refused as kUserAlreadyRelogin.
  if (known->LastRequest == request.Mark) return known->LastAnswer.Str();
  Require(known->Player->SessionKey == wish->LastSessionKey, Reason::kUserAlreadyRelogin);
  Account& account = records.Change<Account>(known->Player->UID);
  account.Player->SessionKey = NewSessionKey();
  account.IsSessionDropped = false;
  std::string answer = Keep(request, account, Pack(PackMessage(UserReloginResultMessage{account.Player->SessionKey})));
  // Keep has just stored the number of the old session, so this has to follow it. The new session
  // starts with request 1.
  account.RequestNum = 0;
  return answer;
}

UserLoginResultMessage Conversation::Login(const UserLoginRequestMessage& request, Transaction& records) {
  Turn turn(m_data, records, Known(Accounts(records), request.ID, request.Password)->Player->UID);
  GiveMainFacility(turn);
  BeginDay(turn);
  ChooseSyncLeaders(turn);
  // The session key is empty only until the first login, so this has to run before the new key is
  // set.
  if (turn.Player.SessionKey.IsEmpty()) turn.Player.ServerIndex = request.ServerIndex;  // chosen once
  turn.Player.SessionKey = NewSessionKey();
  turn.Player.ServerTime = turn.Now;
  const bool isLinked = turn.Mine.Platforms.Contains(PlatformName(request.PlatformInfo));
  turn.Player.Platform = isLinked ? request.PlatformInfo->PlatformType : PlatformType::kGuest;
  // The new session counts from 1 again. Clearing the mark and the answer as well keeps a post
  // from before the login from being answered out of the old session.
  turn.Mine.RequestNum = 0;
  turn.Mine.LastRequest = {};
  turn.Mine.LastAnswer = {};
  turn.Mine.IsSessionDropped = false;
  return turn.Player;
}

UserJoinResultMessage Conversation::Join(const UserJoinRequestMessage& request, Transaction& records) {
  Require(!request.Id.IsEmpty() && !request.Password.IsEmpty(), Reason::kInvalidAuthData);
  const auto known = Accounts(records).FindID(request.Id);
  Require(!known || known->Password == request.Password, Reason::kUserDuplicateID);  // asked again, it is there already
  // The first join creates the account from the scenario; asking again with the same password
  // succeeds without touching it.
  if (!known) MakeAccount(m_data, records, request.Id, request.Password, m_scenario);
  return {};
}

Ref<MessagePacket> Conversation::Outside(const MessagePacket& message, Transaction& records) {
  const std::string& payload = message.Payload.Str();
  switch (message.MessageType) {
    case MessageType::kUserJoinRequest: return PackMessage(Join(*Decode<UserJoinRequestMessage>(payload), records));
    case MessageType::kUserLoginRequest: return PackMessage(Login(*Decode<UserLoginRequestMessage>(payload), records));
    case MessageType::kPlatformCheckRequest:
      return PackMessage(CheckPlatform(Accounts(records), *Decode<PlatformCheckRequestMessage>(payload)));
    // Stands for kPlatformLoadAccountRequest, the one type left that IsOutside lets through. A
    // type added there needs a case of its own here, or its payload would be decoded as this
    // message.
    default: return PackMessage(LoadAccount(Accounts(records), *Decode<PlatformLoadAccountRequestMessage>(payload)));
  }
}

}  // namespace game::server
