#include "standin/server/Answers.h"

namespace game::server {

Answers::Answers() {
  for (const auto add : {AddBattles, AddCharacters, AddClaims, AddFriends, AddProfile, AddShops, AddTown}) add(*this);
}

Ref<protocol::MessagePacket> Answers::To(Turn& turn, const protocol::MessagePacket& message) const {
  if (const auto* answer = m_answers.Find(message.MessageType)) return (*answer)(turn, message.Payload.Str());
  const auto result = static_cast<protocol::MessageType>(static_cast<std::int32_t>(message.MessageType) + 1);
  return MakeRef(protocol::MessagePacket{.MessageType = result, .Payload = Bytes("")});
}

}  // namespace game::server
