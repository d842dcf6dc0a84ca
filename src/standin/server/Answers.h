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

  // Throws Refusal, and WireError for a message that cannot be read. A message that nobody answers gets an empty
  // answer, which is enough for most screens.
  Ref<protocol::MessagePacket> To(Turn& turn, const protocol::MessagePacket& message) const;

  template <class Result, class Request>
  void On(Result (*answer)(Turn& turn, const Request& request)) {
    static_assert(std::is_same_v<typename Request::Result, Result>);
    m_answers.Add(Request::kMessageType, [answer](Turn& turn, std::string_view payload) {
      return protocol::PackMessage(answer(turn, *protocol::Decode<Request>(payload)));
    });
  }

 private:
  using Answer = std::function<Ref<protocol::MessagePacket>(Turn&, std::string_view)>;
  OrderedMap<protocol::MessageType, Answer> m_answers;
};

void AddBattles(Answers& answers);     // campaign, bounties, side story, tower
void AddCharacters(Answers& answers);  // heroes, their equipment, parties, collection
void AddClaims(Answers& answers);      // missions, passes, attendance, events, rankings, items to use
void AddFriends(Answers& answers);
void AddProfile(Answers& answers);  // name, options, mail, coupons, other players
void AddShops(Answers& answers);
void AddTown(Answers& answers);  // buildings and errands

}  // namespace game::server
