/*
 * Collects the answering functions and picks one by the type of the request. Each RegisterAnswers
 * object leaves a callback in a shared list, and the constructor of Answers runs them all on
 * itself, so callbacks registered later are not seen by it.
 */
#include "standin/server/Answers.h"

#include <algorithm>
#include <string>
#include <utility>

#include "core/Error.h"
#include "core/List.h"
#include "core/Mistakes.h"
#include "protocol/core/MessageType.h"

namespace game::server {
namespace {

using protocol::MessageType;

// The requests for which an empty success is the right answer.
constexpr MessageType kAnsweredEmpty[] = {
    // The stand-in sign-in platform has no friends to list, invite or give to.
    MessageType::kPlatformFriendInfoRequest,
    MessageType::kPlatformInviteRequest,
    MessageType::kPlatformSendLifeRequest,
};

// A static inside a function is built at its first use, so registering works in whatever order the
// static objects of the files are initialized.
List<void (*)(Answers&)>& Registered() {
  static List<void (*)(Answers&)> files;
  return files;
}

}  // namespace

RegisterAnswers::RegisterAnswers(void (*add)(Answers&)) { Registered().push_back(add); }

Answers::Answers() {
  for (const auto add : Registered()) add(*this);
}

void Answers::Add(MessageType type, Answer answer) {
  // A second function for a type stops the construction instead of silently replacing the first.
  if (m_answers.Contains(type)) throw DataError("two functions answer " + std::string(NameOf(type)));
  m_answers.Add(type, std::move(answer));
}

Ref<protocol::MessagePacket> Answers::To(Turn& turn, const protocol::MessagePacket& message) const {
  const MessageType type = message.MessageType;
  if (const auto* answer = m_answers.Find(type)) return (*answer)(turn, message.Payload.Str());
  if (std::ranges::count(kAnsweredEmpty, type) == 0) {
    ReportMistake("unanswered request " + std::string(NameOf(type)) + ": src/standin/server/ has no function for it");
  }
  // Relies on each result being numbered one after its request: type 40 is answered with type 41.
  const auto result = static_cast<MessageType>(static_cast<std::int32_t>(type) + 1);
  return MakeRef(protocol::MessagePacket{.MessageType = result, .Payload = Bytes("")});
}

}  // namespace game::server
