#pragma once

#include <functional>
#include <string_view>

#include "core/OrderedMap.h"
#include "protocol/core/Envelope.h"
#include "standin/server/Turn.h"

namespace game::server {

// What the game answers: one function for each message, gathered by area.
class Answers {
 public:
  Answers();

  // Throws Refusal, and WireError for a message that cannot be read. A message without a function gets an empty
  // success. That is reported as a mistake (core/Mistakes.h), unless kAnsweredEmpty in Answers.cpp lists the message.
  Ref<protocol::MessagePacket> To(Turn& turn, const protocol::MessagePacket& message) const;

  template <class Result, class Request>
  void On(Result (*answer)(Turn& turn, const Request& request)) {
    static_assert(std::is_same_v<typename Request::Result, Result>);
    Add(Request::kMessageType, [answer](Turn& turn, std::string_view payload) {
      return protocol::PackMessage(answer(turn, *protocol::Decode<Request>(payload)));
    });
  }

 private:
  using Answer = std::function<Ref<protocol::MessagePacket>(Turn&, std::string_view)>;
  void Add(protocol::MessageType type, Answer answer);

  OrderedMap<protocol::MessageType, Answer> m_answers;
};

// Each file of answers ends with one of these, in its unnamed namespace; no other file has to name it:
//
//   const RegisterAnswers kAnswers([](Answers& answers) {
//     answers.On(DispatchStart);
//     answers.On(DispatchFinish);
//   });
struct RegisterAnswers {
  explicit RegisterAnswers(void (*add)(Answers& answers));
};

}  // namespace game::server
