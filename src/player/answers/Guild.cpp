/*
 * Keeps the GuildManager's picture of the player's guild in step with the server, from entering to
 * leaving. The guild's record and its member list arrive in separate answers and may disagree, so
 * each one corrects or expires the other. The force-update flags mark the kept lists that a change
 * has made out of date.
 */
#include "player/answers/Guild.h"

#include <iterator>

#include "gamedata/tables/GameConstantsData.h"
#include "player/ClientDataManager.h"
#include "player/GuildManager.h"
#include "player/answers/Pay.h"

namespace game {

using protocol::GuildInfo;

namespace {

// Shared by founding and joining, which differ in whether the player starts as leader.
void Enter(const Ref<GuildInfo>& guild, bool isLeader) {
  MyGuild().GuildInfo = guild;
  MyGuild().InitGuildUserInfos(guild, isLeader);
}

// However young the kept list is, it must not stand beside a count that has moved on.
void ExpireOwnMemberListIfCountDiffers(const GuildInfo& guild) {
  const auto* members = MyGuild().GetGuildUserInfoList(guild.UID);
  // With 29 members kept and a count of 30, the list is marked for a new fetch. If no list is kept
  // there is nothing to expire.
  if (members && std::ssize(*members) != guild.MemberCount) MyGuild().IsGuildUserListForceUpdate = true;
}

// The list may be newer than the guild's record, and until the next login only it tells a member that his own position
// has changed.
void FollowOwnMemberList(const List<Ref<protocol::GuildUserInfo>>& memberships) {
  GuildInfo& guild = *MyGuild().GuildInfo;
  // Rebuilt from scratch, so that members who have left drop out and the count matches the list.
  guild.MemberUIDs.clear();
  for (const auto& membership : memberships) {
    guild.MemberUIDs.push_back(membership->UID);
    if (membership->UID == Player().UserUID) MyGuild().GuildUserInfo()->GuildPosition = membership->GuildPosition;
  }
  guild.MemberCount = static_cast<int>(memberships.size());
  // Checked after the loop, because the right depends on the position that the loop may just have
  // changed. A player who lost it no longer keeps the applications.
  if (!MyGuild().MayDo(GuildAction::kAnswerApplications)) MyGuild().JoinRquestPlayerList.clear();
}

}  // namespace

void ApplyGuildInfo(const Ref<GuildInfo>& guild) {
  MyGuild().GuildInfo = guild;
  MyGuild().UpdateClientGuildInfo(guild);
  // The guild is empty for a player without one, and there is then no count to compare.
  if (guild) ExpireOwnMemberListIfCountDiffers(*guild);
  MyGuild().IsGuildRankForceUpdate = true;
}

void ApplyGuildCreate(const Ref<GuildInfo>& guild) {
  Enter(guild, true);
  Pay({ItemID::Cash, Player().GameConstants().GuildCreatePrice});
}

// Only a new name is paid for.
void ApplyGuildInfoChange(const protocol::GuildInfoChangeRequest& request) {
  GuildInfo& guild = *MyGuild().GuildInfo;
  // Compared before the name is overwritten below; afterwards the two would be equal and no change
  // of name would be charged.
  const bool isNewName = guild.Name != request.Name;
  guild.EmbelmIndex = request.GuildEmblemIndex;
  guild.Name = request.Name;
  guild.Notice = request.Notice;
  guild.RestrictionAccountLevel = request.RestrictionAccountLevel;
  guild.JoinType = request.JoinType;
  MyGuild().UpdateClientGuildInfo(MyGuild().GuildInfo);
  MyGuild().IsGuildRankForceUpdate = true;
  if (isNewName) Pay({ItemID::Cash, Player().GameConstants().GuildNameChangePrice});
}

void ApplyGuildUserInfoList(const Text& guildUID, const protocol::GuildUserInfoListResult& answer) {
  MyGuild().UpdateGuildUserInfos(guildUID, answer.playerInfoList, answer.GuildUserInfoList);
  // Lists of other guilds are only stored; just the player's own one may rewrite the guild's
  // record and his position.
  if (MyGuild().GuildInfo && MyGuild().GuildInfo->UID == guildUID) FollowOwnMemberList(answer.GuildUserInfoList);
}

void ApplyGuildJoin(const Ref<GuildInfo>& guild) {
  Enter(guild, false);
  MyGuild().IsGuildUserListForceUpdate = true;
}

void ApplyGuildLeave() {
  MyGuild().IsGuildUserListForceUpdate = true;
  MyGuild().LeaveGuildProcess();
}

void ApplyGuildUserKick(std::string_view uid) {
  MyGuild().KickUser(uid);
  MyGuild().IsGuildUserListForceUpdate = true;
}

}  // namespace game
