#pragma once

#include <deque>
#include <memory>
#include <optional>
#include <string>
#include <utility>

#include "core/Ref.h"
#include "core/Singleton.h"
#include "net/client/Call.h"
#include "net/client/Transport.h"
#include "protocol/core/Envelope.h"

namespace game {

// One request on its way: what to send, and who waits.
struct Exchange {
  // Decodes the result message and answers the call that hands it over. Throws WireError when it is none.
  using Reader = std::function<Call<>(const protocol::Bytes& payload)>;

  Ref<protocol::MessagePacket> Message;
  Reader Read;
  Fail OnFail;
  bool IsFriendRequest = false;  // fails without a popup
  bool IsResend = false;         // after a new session; has one try
  int Posts = 0;
  std::string Body;  // from the first post on; a retry repeats it
};

// The only road to the game server. Requests travel one at a time and in order, each answer is delivered in a frame of
// its own.
class NetworkManager : public TMonoSingleton<NetworkManager> {
 public:
  // onAnswer takes the result message, or nothing when its content does not matter.
  template <protocol::Request Message, class OnAnswer>
  void RequestMessage(const Message& message, OnAnswer onAnswer, Fail onFail, bool isFriendRequest = false) {
    Start({.Message = protocol::PackMessage(message),
           .Read = ReaderOf<typename Message::Result>(std::move(onAnswer)),
           .OnFail = std::move(onFail),
           .IsFriendRequest = isFriendRequest});
  }

  // The session that all later requests carry; the first is number 1.
  void SetSessionData(Text uid, Text sessionKey);
  // Posts the request that could not be delivered again, after a second.
  void RetryLater();
  // Forgets all requests, also the one under way: whoever goes to the login scene starts afresh.
  void ForgetRequests();
  // Nothing waits and nothing is under way.
  bool IsIdle() const { return m_requests.empty(); }

  // Once a frame. The time scale is that of the game's clock, which `seconds` follows.
  void Step(float seconds, float timeScale);

  void SetTransport(std::unique_ptr<Transport> transport) { m_transport = std::move(transport); }

  static constexpr float kTimeOut = 30;  // seconds
  static constexpr int kMostPosts = 3;

 protected:
  void Initialize() override;

 private:
  enum class State { kWaiting, kPosted, kFailed };

  template <class Result, class OnAnswer>
  static Exchange::Reader ReaderOf(OnAnswer onAnswer) {
    if constexpr (std::is_invocable_v<OnAnswer&>) {
      return [onAnswer](const protocol::Bytes&) { return onAnswer; };
    } else {
      return [onAnswer](const protocol::Bytes& payload) {
        return [onAnswer, result = protocol::Decode<Result>(payload.Str())]() mutable { onAnswer(*result); };
      };
    }
  }

  void Start(Exchange exchange);
  void StartFirst(Exchange exchange);
  void Post();
  std::string Envelope(const Ref<protocol::MessagePacket>& message);
  void OnReply(const Reply& reply);
  void OnAnswer(Exchange& exchange, const protocol::ResultPacket& answer);
  void OnLost();
  void Relogin(Exchange exchange);

  std::unique_ptr<Transport> m_transport;
  std::deque<Exchange> m_requests;  // the first one is under way unless the state is kWaiting
  State m_state = State::kWaiting;
  float m_waited = 0;  // seconds
  std::optional<float> m_retryIn;
  protocol::AuthenticationSessionInfo m_session;  // no key: not logged in yet
};

inline NetworkManager& Network() { return *NetworkManager::Instance(); }

}  // namespace game
