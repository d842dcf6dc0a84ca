#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <type_traits>
#include <utility>

#include "core/DateTime.h"
#include "core/Ref.h"
#include "core/Signal.h"
#include "core/Singleton.h"
#include "core/Text.h"
#include "engine/Weak.h"
#include "net/client/Call.h"
#include "net/client/Transport.h"
#include "protocol/core/Envelope.h"

namespace game {

// One pending request: its message and its callbacks.
struct Exchange {
  // Decodes the result message and returns a function that passes it to the caller. Throws WireError when it cannot be
  // decoded.
  using Reader = std::function<Call<>(const std::string& payload)>;

  Ref<protocol::MessagePacket> Message;
  Reader Read;
  Fail OnFail;
  bool FailsQuietly = false;  // tries again without asking; a refusal shows at most an alert
  bool IsResend = false;      // sent again after a relogin; it gets only one try
  int Posts = 0;
  std::string Body = {};  // encoded at the first post, so that a retry sends the same bytes
};

// Sends all requests to the game server, one at a time and in order, and delivers at most one answer a frame. A request
// that gets no answer holds up the others until the player chooses to try again.
class NetworkManager : public TMonoSingleton<NetworkManager>, public engine::Watched {
 public:
  // onAnswer takes the result message, or nothing when its content does not matter.
  template <protocol::Request Message, class OnAnswer>
  void RequestMessage(const Message& message, OnAnswer onAnswer, Fail onFail, bool failsQuietly = false) {
    Start(NewExchange(message, std::move(onAnswer), std::move(onFail), failsQuietly));
  }

  // Sets the session that all later requests carry. Their numbers start again at 1.
  void SetSessionData(Text uid, Text sessionKey);
  // For a message whose answer calls one of the next two. Until then all requests wait, and none of them covers the
  // message with the loading layer.
  void HoldUp();
  // Posts the request that could not be delivered again, after a second.
  void RetryLater();
  // Drops all requests, including the one already posted. None of their callbacks runs.
  void ForgetRequests();
  // True when no request is waiting for its answer.
  bool IsIdle() const { return m_requests.empty(); }
  DateTime LastPost() const { return m_lastPost; }  // by the device's clock

  // The frame loop calls this; a program without frames must call it itself. The time-out slows down and pauses with
  // the game's clock.
  void Step(float seconds, float timeScale = 1);
  // For a program without a player, texts and screens: every failure goes straight to the request's Fail, nothing is
  // tried again, and the missions that an answer reports are left out.
  void RunWithoutPlayer() { m_hasPlayer = false; }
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
    Call<> Deliver;  // passes a successful answer to the caller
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

  bool IsDroppedByDailyReset(const Exchange& exchange) const;
  void Start(Exchange exchange);
  void StartFirst(Exchange exchange);
  void PostFirst();
  Exchange TakeFirst();
  std::string Envelope(const Ref<protocol::MessagePacket>& message);
  std::optional<Reply> Wait(float seconds);
  std::optional<Answer> ReadAnswer(const Exchange& exchange, const Reply& reply) const;
  void OnAnswer(const Answer& answer);
  void OnNoAnswer();
  void GiveUp();
  void Relogin(Exchange exchange);

  std::unique_ptr<Transport> m_transport;
  std::deque<Exchange> m_requests;  // the first one is the one posted or held up
  State m_state = State::kReady;
  float m_waited = 0;  // seconds since the last post, by the game's clock
  DateTime m_lastPost;
  std::optional<float> m_retryIn;
  std::optional<protocol::AuthenticationSessionInfo> m_session;  // from the first login on
  bool m_isNumberInDoubt = false;  // the server may have missed the last request of this session
  bool m_hasPlayer = true;
};

inline NetworkManager& Network() { return *NetworkManager::Instance(); }

}  // namespace game
