#pragma once

#include <string_view>

#include "protocol/core/Post.h"
#include "standin/server/Turn.h"

namespace game::server {

// A text of a mail that is shown as it stands.
Ref<protocol::StringInfo> LiteralText(std::string_view text);
// A text that the client looks up in its string bag; `argument` fills its {0}.
Ref<protocol::StringInfo> KeyedText(std::string_view key, std::string_view argument = {});
// All rows of a package, each with its smallest amount, as a mail carries them.
List<Ref<protocol::RewardInfo>> RewardsOfPackage(const Turn& turn, std::int32_t packageID);

struct Mail {
  Ref<protocol::StringInfo> Title;
  Ref<protocol::StringInfo> Description;
  List<Ref<protocol::RewardInfo>> Rewards = {};
  Ref<protocol::StringInfo> Sender = LiteralText("Halvenor");
  // What a player wrote must be kFriend: the client reads tags in the texts of a kGift.
  protocol::PostType Type = protocol::PostType::kGift;
};

// Puts the mail into the mailbox of turn.Mine or of turn.Other(uid), where it waits for 30 days.
void SendMail(Turn& turn, Account& receiver, const Mail& mail);

}  // namespace game::server
