/*
 * Answers the requests for a guild's message board and for mail to all its members. Messages of
 * real players are kept in one GuildBoard record per guild, and BoardOf clears the expired ones
 * whenever the board is read or written. Simulated messages join them only in the answer. Both
 * ways of writing count against a daily limit in the writer's membership.
 */
#include <algorithm>

#include "protocol/Wire.h"
#include "standin/server/Answers.h"
#include "standin/server/Mail.h"
#include "standin/server/guild/Guilds.h"
#include "standin/server/simulated/SimulatedGuilds.h"

namespace game::server {

// What real players have written, oldest first.
struct GuildBoard {
  static constexpr std::string_view kKind = "guild board";  // its key is the guild's UID

  List<Ref<protocol::GuildBoardMessageInfo>> Messages{};
};

}  // namespace game::server

namespace protocol {
PROTOCOL_CODEC(game::server::GuildBoard)
}  // namespace protocol

namespace game::server {

using namespace protocol;

namespace {

// Drops the messages that have expired, and returns the others.
List<Ref<GuildBoardMessageInfo>>& BoardOf(Turn& turn, const Text& guildUid) {
  auto& messages = turn.Records.Change<GuildBoard>(guildUid).Messages;
  // A message is gone at the very moment of its ExpiredTime.
  std::erase_if(messages, [&](const auto& message) { return message->ExpiredTime <= turn.Now; });
  return messages;
}

// A player who was sent away meanwhile gets an empty board, because a refusal would lead to the login.
GuildMessageBoardListResult GuildMessageBoardList(Turn& turn, const GuildMessageBoardListRequest&) {
  if (!HasGuild(turn.Mine)) return {};
  const Text& guildUid = Membership(turn).GuildUID;
  // A separate list, so appending and sorting leave the stored board alone.
  auto messages = SimulatedBoardMessages(turn, guildUid);
  Append(messages, BoardOf(turn, guildUid));
  // Real messages all get the same lifetime when written, so the order of expiry is also the order
  // of writing.
  std::ranges::stable_sort(messages, {}, [](const auto& message) { return message->ExpiredTime; });
  return {.GuildBoardMessageInfoList = messages};
}

GuildAddMessageResult GuildAddMessage(Turn& turn, const GuildAddMessageRequest& request) {
  const Text& guildUid = MyGuild(turn).Info->UID;
  RequireFitText(request.Message, kGuildBoardMessageLength);
  // Counts first and compares afterwards, hence <= and not <: with a limit of 5, the fifth message
  // makes 5 and passes, the sixth makes 6 and is refused.
  Require(++Membership(turn).DailyMessageCount <= turn.Constants.GuildBoardDailyMax, Reason::kGuildMessageDailyMax);
  const DateTime end = turn.Now + TimeSpan::FromDays(turn.Constants.GuildBoardExpiredDay);
  BoardOf(turn, guildUid).push_back(MakeRef(GuildBoardMessageInfo{turn.Player.UID, guildUid, request.Message, end}));
  return {};
}

GuildSendPostResult GuildSendPost(Turn& turn, const GuildSendPostRequest& request) {
  const GuildInfo& guild = *MyGuild(turn, GuildAction::kSendMail).Info;
  RequireFitText(request.Message, kGuildMailLength);
  // One request counts once, however many members get the mail.
  Require(++Membership(turn).DailyPostCount <= turn.Constants.GuildPostDailyMax, Reason::kGuildPostDailyMax);
  // What players typed goes in as literal text; only the title is looked up by a key, with the
  // guild's name filled in.
  const Mail mail{.Title = KeyedText("mail_guild_title", guild.Name),
                  .Description = LiteralText(request.Message),
                  .Sender = LiteralText(turn.Player.Nickname),
                  .Type = PostType::kFriend};
  for (const Text& uid : guild.MemberUIDs) SendMail(turn, turn.Other(uid), mail);
  return {};
}

const RegisterAnswers kAnswers([](Answers& answers) {
  answers.On(GuildMessageBoardList);
  answers.On(GuildAddMessage);
  answers.On(GuildSendPost);
});

}  // namespace
}  // namespace game::server
