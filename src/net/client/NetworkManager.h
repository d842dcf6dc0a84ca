#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <type_traits>
#include <utility>

#include "core/Ref.h"
#include "core/Signal.h"
#include "core/Singleton.h"
#include "core/Text.h"
#include "engine/Weak.h"
#include "net/client/Call.h"
#include "net/client/Transport.h"
#include "protocol/core/Envelope.h"

namespace game {

// One request on its way: what to send, and who waits.
struct Exchange {
  // Decodes the result message and answers the call that hands it over. Throws WireError when it is none.
  using Reader = std::function<Call<>(const std::string& payload)>;

  Ref<protocol::MessagePacket> Message;
  Reader Read;
  Fail OnFail;
  bool FailsQuietly = false;  // tries again and fails without a popup
  bool IsResend = false;      // in a new session: has one try
  int Posts = 0;
  std::string Body = {};  // from the first post on: trying again repeats it
};

// The only road to the game server. Requests travel one at a time and in order; each answer is delivered in a frame of
// its own. One that cannot be delivered holds up the others until the player tries again.
class NetworkManager : public TMonoSingleton<NetworkManager>, public engine::Watched {
 public:
  // onAnswer takes the result message, or nothing when its content does not matter.
  template <protocol::Request Message, class OnAnswer>
  void RequestMessage(const Message& message, OnAnswer onAnswer, Fail onFail, bool failsQuietly = false) {
    Start(NewExchange(message, std::move(onAnswer), std::move(onFail), failsQuietly));
  }

  // The session that all later requests carry; the first is number 1.
  void SetSessionData(Text uid, Text sessionKey);
  // Posts the request that could not be delivered again, after a second.
  void RetryLater();
  // Also the one under way: whoever goes to the login scene starts afresh.
  void ForgetRequests();
  bool IsIdle() const { return m_requests.empty(); }

  // Runs once a frame by itself; a program without frames calls it. While the game's clock is slowed down or stands
  // still, so does the time-out.
  void Step(float seconds, float timeScale = 1);
  void SetTransport(std::unique_ptr<Transport> transport) { m_transport = std::move(transport); }

  // Raised with the whole answer after each success callback. Listeners may connect before the manager exists.
  static inline Signal<const protocol::ResultPacket&> OnRequestMessageReceiveSuccessed;

  static constexpr float kTimeOut = 30;
  static constexpr float kRetryPause = 1;
  static constexpr int kMostPosts = 3;

 protected:
  void Initialize() override;

 private:
  enum class State { kReady, kPosted, kHeldUp };
  struct Answer {
    protocol::RequestErrorType Error;
    Call<> Deliver;  // of a success
  };

  template <protocol::Request Message, class OnAnswer>
  static Exchange NewExchange(const Message& message, OnAnswer onAnswer, Fail onFail, bool failsQuietly = false) {
    return {.Message = protocol::PackMessage(message),
            .Read = ReaderFor<typename Message::Result>(std::move(onAnswer)),
            .OnFail = std::move(onFail),
            .FailsQuietly = failsQuietly};
  }
  template <class Result, class OnAnswer>
  static Exchange::Reader ReaderFor(OnAnswer onAnswer) {
    if constexpr (std::is_invocable_v<OnAnswer&>) {
      return [onAnswer](const std::string&) { return Call<>(onAnswer); };
    } else {
      return [onAnswer](const std::string& payload) {
        return [onAnswer, result = protocol::Decode<Result>(payload)]() mutable { onAnswer(*result); };
      };
    }
  }

  void Start(Exchange exchange);
  void StartFirst(Exchange exchange);
  void PostFirst();
  Exchange TakeFirst();
  std::string Envelope(const Ref<protocol::MessagePacket>& message);
  std::optional<Reply> Wait(float seconds);
  static std::optional<Answer> ReadAnswer(const Exchange& exchange, const Reply& reply);
  void OnAnswer(const Answer& answer);
  void OnNoAnswer();
  void GiveUp();
  void Relogin(Exchange exchange);

  std::unique_ptr<Transport> m_transport;
  std::deque<Exchange> m_requests;  // the first one is the one posted or held up
  State m_state = State::kReady;
  float m_waited = 0;  // for the answer
  std::optional<float> m_retryIn;
  std::optional<protocol::AuthenticationSessionInfo> m_session;  // from the first login on
  bool m_isNumberInDoubt = false;  // the server may have missed the last request of this session
};

inline NetworkManager& Network() { return *NetworkManager::Instance(); }

}  // namespace game
