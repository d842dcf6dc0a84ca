/*
 * Sends the queued requests one at a time and hands each answer to the request that asked for it.
 * Start queues a request; PostFirst posts the front one, which stays in the queue until it is
 * answered or given up. Step runs in the frame loop, waits for the reply and passes it through
 * ReadAnswer to OnAnswer or OnNoAnswer. The session counts its requests, so one body must not be
 * numbered twice, and after a lost request Relogin renews the session before the next one that
 * needs it.
 */
#include "net/client/NetworkManager.h"

#include <algorithm>

#include "core/Clock.h"
#include "core/Log.h"
#include "engine/FrameLoop.h"
#include "engine/Guard.h"
#include "engine/base/Device.h"
#include "net/client/ErrorPolicy.h"
#include "net/client/NetworkConfig.h"
#include "net/client/Screens.h"
#include "player/ClientDataManager.h"
#include "protocol/Base64Url.h"
#include "protocol/core/Account.h"
#include "protocol/core/MessageType.h"
#include "shell/UserManager.h"

namespace game {
namespace {

using protocol::MessageType;
using protocol::RequestErrorType;

// The server does not count these.
bool KeepsNumber(MessageType type) {
  return type == MessageType::kPlatformLoadAccountRequest || type == MessageType::kPlatformCheckRequest;
}

// When the server refuses an account here, it may be the one that is linked to an identity, not the device's own.
bool IsAboutLink(MessageType type) { return KeepsNumber(type) || type == MessageType::kPlatformJoinRequest; }

// Requests for which this is false are neither dropped by the daily reset nor held back for a new
// session. The relogin must be among them, or PostFirst would answer it with another relogin.
bool NeedsSession(MessageType type) {
  return !KeepsNumber(type) && type != MessageType::kUserJoinRequest && type != MessageType::kUserLoginRequest &&
         type != MessageType::kUserReloginRequest;
}

// What these tell has been played already and exists nowhere else.
bool ReportsBattle(const Exchange& exchange) {
  // A new kind of battle report has to be listed here, or the daily reset may drop it.
  switch (exchange.Message->MessageType) {
    case MessageType::kChapterFinishRequest:
    case MessageType::kChapterMultiPartyFinishRequest:
    case MessageType::kBountyFinishRequest:
    case MessageType::kSubCampaignChapterFinishRequest:
    case MessageType::kInfiniteDungeonFinishRequest:
    case MessageType::kInstanceDungeonFinishRequest:
    case MessageType::kArenaFinishRequest:
    case MessageType::kGuildHuntFinishRequest: return true;
    default: return false;
  }
}

// A relogin can mend these. kSessionKeyInvalid is not one of them and sends the player to the
// login.
bool IsSessionOver(RequestErrorType error) {
  return error == RequestErrorType::kSessionNotExists || error == RequestErrorType::kSessionExpired;
}

}  // namespace

// Has to run before the first request and before ForgetRequests, since both use the transport
// without a check.
void NetworkManager::Initialize() {
  m_transport = std::make_unique<HttpTransport>();
  engine::Frames().Add(engine::Phase::kOutsideWork, engine::Alive(this, [this] {
                         Step(engine::Frames().RealSeconds(), engine::Frames().TimeScale());
                       }));
}

// Builds a whole new session object, so the request count starts afresh with the key and the old
// doubt about it is settled.
void NetworkManager::SetSessionData(Text uid, Text sessionKey) {
  m_session = protocol::AuthenticationSessionInfo{.UID = std::move(uid), .SessionKey = std::move(sessionKey)};
  m_isNumberInDoubt = false;
}

// The daily reset demands a new login, so it does not drop the requests that lead to one. It waits for the battles that
// only this client knows of.
bool NetworkManager::IsDroppedByDailyReset(const Exchange& exchange) const {
  if (!NeedsSession(exchange.Message->MessageType)) return false;
  if (ReportsBattle(exchange) || std::ranges::any_of(m_requests, ReportsBattle)) return false;
  // Asked last, because asking uses the reset up: by now it is certain that the request would be
  // dropped for it.
  return ErrorPolicy::TakeDailyReset();
}

// A request dropped here does not get its OnFail; the popup leads to a new login instead. Behind
// others the request only waits, and Step posts it when its turn comes.
void NetworkManager::Start(Exchange exchange) {
  if (IsDroppedByDailyReset(exchange)) return ErrorPolicy::ResetRefreshDailyTime();
  m_requests.push_back(std::move(exchange));
  if (m_state == State::kHeldUp && !m_retryIn) return Screens::Loading(false);  // the player is being asked
  if (m_requests.size() == 1) PostFirst();
}

// The former front must have been taken out already, or its pending post would be replaced by this
// one.
void NetworkManager::StartFirst(Exchange exchange) {
  m_requests.push_front(std::move(exchange));
  PostFirst();
}

void NetworkManager::PostFirst() {
  // The server may or may not have counted the lost request, so the next number cannot be known. A
  // new session settles it.
  if (m_isNumberInDoubt && NeedsSession(m_requests.front().Message->MessageType)) return Relogin(TakeFirst());
  Exchange& exchange = m_requests.front();
  // Built only once, since Envelope raises RequestNum. If the count stands at 7, the body carries
  // 8, and a second post repeats that 8; building it again would send 9.
  if (exchange.Body.empty()) exchange.Body = Envelope(exchange.Message);
  ++exchange.Posts;
  m_state = State::kPosted;
  m_waited = 0;
  m_lastPost = Clock::UtcNow();
  m_transport->Post(NetworkConfig::RequestUrl, exchange.Body);
}

Exchange NetworkManager::TakeFirst() {
  Exchange first = std::move(m_requests.front());
  m_requests.pop_front();
  m_state = State::kReady;
  return first;
}

std::string NetworkManager::Envelope(const Ref<protocol::MessagePacket>& message) {
  protocol::RequestPacket packet{
      .RequestMessage = message,
      .Platform = protocol::DevicePlatformType::kGoogle,
      .DeviceID = engine::Device::UniqueId(),
      .Region = NetworkConfig::CountryCode,
      .Version = NetworkConfig::ClientVersion,
  };
  if (m_session) {
    if (!KeepsNumber(message->MessageType)) ++m_session->RequestNum;
    packet.AuthInfo = MakeRef(protocol::AuthenticationInfo{
        .AuthType = protocol::AuthenticaionType::kSession,
        .Payload = protocol::Bytes(protocol::Encode(*m_session)),
    });
  }
  return protocol::ToBase64Url(protocol::Encode(packet));
}

void NetworkManager::Step(float seconds, float timeScale) {
  if (m_requests.empty()) return;
  if (m_state == State::kReady) return PostFirst();
  if (m_state == State::kHeldUp) {
    // Without m_retryIn nothing moves until the player answers. With 0.02 seconds left, a frame of
    // 0.03 brings it below zero and the request is posted.
    if (m_retryIn && (*m_retryIn -= seconds) <= 0) PostFirst();
    return;
  }
  // Slow motion stretches the waiting time, but a faster game does not shorten it: a frame of 0.02
  // seconds counts as 0.01 at scale 0.5 and as 0.02 at scale 3.
  const auto reply = Wait(seconds * std::min(timeScale, 1.0F));
  if (!reply) return;
  const auto answer = ReadAnswer(m_requests.front(), *reply);
  answer ? OnAnswer(*answer) : OnNoAnswer();
}

std::optional<Reply> NetworkManager::Wait(float seconds) {
  // Polled before the time is checked, so a reply that arrives in the very frame of the time-out
  // still counts.
  auto reply = m_transport->Poll();
  m_waited += seconds;
  if (reply || m_waited <= kTimeOut) return reply;
  m_transport->Cancel();
  return Reply{.Body = {}, .Error = "timeout"};
}

// Nothing when the server could not be reached or what came is no answer.
std::optional<NetworkManager::Answer> NetworkManager::ReadAnswer(const Exchange& exchange, const Reply& reply) const {
  try {
    if (!reply.Error.empty()) throw protocol::WireError(reply.Error);
    const auto packet = protocol::Decode<protocol::ResultPacket>(protocol::FromBase64Url(reply.Body));
    if (packet->ErrorType != RequestErrorType::kNoError) return Answer{packet->ErrorType, {}};
    const auto payload = packet->ResultMessage ? packet->ResultMessage->Payload : protocol::Bytes();
    const auto missions =
        m_hasPlayer && packet->UpdateInfo ? packet->UpdateInfo->MissionList : List<Ref<protocol::MissionInfo>>();
    // The payload is read here, inside the try, but handed over only when Deliver runs. A broken
    // answer therefore counts as none and changes nothing. The missions go first, so the caller
    // already finds them updated.
    return Answer{packet->ErrorType, [packet, missions, handOver = exchange.Read(payload.Str())] {
                    if (!missions.empty()) EditPlayer().UpdateMissionList(missions);
                    handOver();
                    OnRequestMessageReceiveSuccessed(*packet);
                  }};
  } catch (const protocol::WireError& error) {
    LogWarning("request " + std::string(NameOf(exchange.Message->MessageType)) + ": " + error.what());
    return std::nullopt;
  }
}

void NetworkManager::OnAnswer(const Answer& answer) {
  // Taken out before any handler runs, because handlers may start requests of their own.
  Exchange exchange = TakeFirst();
  if (answer.Error == RequestErrorType::kNoError) {
    if (!engine::Guard(nullptr, answer.Deliver)) Screens::Loading(false);
  } else if (!m_hasPlayer) {
    exchange.OnFail(answer.Error);
  } else if (exchange.IsResend) {
    ErrorPolicy::ToLogin();
  } else if (IsSessionOver(answer.Error)) {
    if (exchange.Message->MessageType == MessageType::kUserReloginRequest) return ErrorPolicy::ToLogin();
    exchange.IsResend = true;
    Relogin(std::move(exchange));
  } else if (answer.Error == RequestErrorType::kSessionKeyInvalid) {
    ErrorPolicy::ShowSessionInvalid();
  } else if (exchange.FailsQuietly) {
    ErrorPolicy::ShowFriendOnFailedErrorType(answer.Error, exchange.OnFail);
  } else if (IsAboutLink(exchange.Message->MessageType)) {
    ErrorPolicy::ShowLinkOnFailedErrorType(answer.Error, exchange.OnFail);
  } else {
    ErrorPolicy::ShowOnFailedErrorType(answer.Error, exchange.OnFail);
  }
}

void NetworkManager::OnNoAnswer() {
  if (!m_hasPlayer) return TakeFirst().OnFail(RequestErrorType::kNetworkError);
  const Exchange& exchange = m_requests.front();
  // A quiet request is posted again without asking, any other after the player agrees, both until
  // kMostPosts is reached. A resend gets no second try.
  if (exchange.IsResend || exchange.Posts == kMostPosts) return GiveUp();
  if (exchange.FailsQuietly) return PostFirst();
  HoldUp();
  ErrorPolicy::ShowRetryReqeustMessage();
}

void NetworkManager::GiveUp() {
  m_isNumberInDoubt = m_session.has_value();
  const Exchange lost = TakeFirst();
  // An ordinary caller is not told, since the popup leads to the login and clears the queue.
  if (lost.IsResend || lost.FailsQuietly) lost.OnFail(RequestErrorType::kNetworkError);
  if (!lost.FailsQuietly) ErrorPolicy::ShowConnectionLost();
}

void NetworkManager::HoldUp() {
  m_state = State::kHeldUp;
  // A pause that has run out keeps its value. Left in place, it would make Step post again before
  // the player has answered.
  m_retryIn.reset();
}

void NetworkManager::RetryLater() { m_retryIn = kRetryPause; }

// The dropped requests do not get their OnFail, and the session stays.
void NetworkManager::ForgetRequests() {
  m_transport->Cancel();
  m_requests.clear();
  m_state = State::kReady;
}

// Renews the session, then sends the request in it.
void NetworkManager::Relogin(Exchange exchange) {
  if (IsDroppedByDailyReset(exchange)) return ErrorPolicy::ResetRefreshDailyTime();
  m_isNumberInDoubt = false;
  // The old body carries the old session and its number; PostFirst builds a new one once onSession
  // has set the new session.
  exchange.Body.clear();
  const UserProperty& user = UserManager::Instance()->User();
  const protocol::UserReloginRequestMessage message{
      .ID = user.userID, .Password = user.userPW, .LastSessionKey = Player().LastSessionKey};
  const auto onSession = [this, exchange](const protocol::UserReloginResultMessage& answer) {
    EditPlayer().LastSessionKey = answer.SessionKey;
    SetSessionData(Player().UserUID, answer.SessionKey);
    StartFirst(exchange);
  };
  StartFirst(NewExchange(message, onSession, [](RequestErrorType) { ErrorPolicy::ToLogin(); }));
}

}  // namespace game
