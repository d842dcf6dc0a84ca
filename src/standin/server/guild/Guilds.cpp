/*
 * Carries out founding, joining, leaving and disbanding on the records of the turn, for the
 * answers that deal with guilds. A membership stands on two sides, as a UID in the guild's
 * MemberUIDs and as GuildUserInfo in the player's account, so every change of members here goes
 * through AddMember or RemoveMember, which write both. Time is worked out when someone asks:
 * Membership renews the daily counters and OpenApplications drops what has expired. A refusal is
 * either returned as a Reason or raised through Require.
 */
#include "standin/server/guild/Guilds.h"

#include <utility>

#include "engine/controls/InputField.h"
#include "gamedata/tables/GuildHuntData.h"
#include "protocol/Wire.h"

namespace protocol {
PROTOCOL_CODEC(game::server::Guild)
}  // namespace protocol

namespace game::server {

using namespace protocol;

namespace {

// MemberCount repeats the size of MemberUIDs, so this has to follow each change of that list.
// LeaveAllGuilds decides by the count whether to disband.
void CountMembers(GuildInfo& guild) { guild.MemberCount = static_cast<std::int32_t>(guild.MemberUIDs.size()); }

void WithdrawApplications(Turn& turn, const Text& uid) {
  for (const auto& guild : turn.Records.ReadAll<Guild>()) {
    // Looks before it asks for a record to change, so that guilds without an application from this
    // player stay untouched.
    if (!FindBy(guild->Applications, &GuildApplication::UID, uid)) continue;
    RemoveBy(turn.Records.Change<Guild>(guild->Info->UID).Applications, &GuildApplication::UID, uid);
  }
}

void ShowGuildOnProfile(UserLoginResultMessage& player, const GuildInfo& guild) {
  player.GuildName = guild.Name;
  player.GuildEmblemIndex = guild.EmbelmIndex;
}

}  // namespace

Guild& FoundGuild(Turn& turn, const std::string& uid, GuildInfo settings) {
  settings.UID = settings.GuildCSID = uid;
  Guild& guild = turn.Records.Change<Guild>(uid);
  // The settings must be in place before AddMember, which copies the guild's name and emblem from
  // them into the account.
  guild = {.Info = MakeRef(std::move(settings)), .FoundedTime = turn.Now};
  AddMember(turn, guild, turn.Player.UID);
  // AddMember enters everybody as an ordinary Member, so the rank can only be raised after it.
  turn.Player.GuildUserInfo->GuildPosition = GuildPosition::Leader;
  return guild;
}

void DisbandGuild(Turn& turn, Guild& guild) {
  const List<Text> members = guild.Info->MemberUIDs;  // This is a copy, since each step shortens the list.
  for (const Text& uid : members) RemoveMember(turn, guild, uid);
  guild.Applications.clear();
  guild.Info->IsDisband = true;
}

GuildUserInfo& Membership(Turn& turn) {
  GuildUserInfo& membership = *turn.Player.GuildUserInfo;
  // Nothing runs at the daily reset itself. The first call on a new day clears the counters, so
  // code that reads them should come through here.
  if (turn.IsNewDay(membership.LastCheckTime)) {
    ResetGuildDailyCounters(membership);
    membership.DailyPostCount = 0;
    membership.LastCheckTime = turn.Now;
  }
  // A hunt that is added to the tables later gets its count at the next call.
  for (const auto& [id, hunt] : turn.Data.GuildHuntDataStorage()->GuildHuntDataDict()) {
    FindOrAdd(membership.GuildHuntCountInfos, &GuildHuntCountInfo::HuntID, id);
  }
  return membership;
}

bool HasGuild(const Account& account) { return !account.Player->GuildUserInfo->GuildUID.IsEmpty(); }

Guild& MyGuild(Turn& turn) {
  Require(HasGuild(turn.Mine), Reason::kGuildInfoNotExists);
  return turn.Records.Change<Guild>(turn.Player.GuildUserInfo->GuildUID);
}

Guild& MyGuild(Turn& turn, GuildAction action) {
  Guild& guild = MyGuild(turn);
  Require(IsAllowed(turn.Player.GuildUserInfo->GuildPosition, action), Reason::kGuildUserPositionError);
  return guild;
}

// The first obstacle found is the one reported: the account's own state comes before the guild's.
Reason JoinRefusal(const Turn& turn, const Account& account, const GuildInfo& guild) {
  if (HasGuild(account)) return Reason::kGuildJoinAlreadyGuildMember;
  if (!HasWaitedForGuild(turn.Constants, *account.Player->GuildUserInfo, turn.Now)) return Reason::kGuildJoinNotTime;
  return AdmissionRefusal(turn, account, guild);
}

Reason AdmissionRefusal(const Turn& turn, const Account& account, const GuildInfo& guild) {
  const bool isClosed = guild.IsDisband || guild.JoinType == GuildJoinType::Prevent;
  // The required level itself is enough: with a requirement of 20, level 19 is refused and level
  // 20 admitted.
  if (isClosed || account.Player->Level < guild.RestrictionAccountLevel) return Reason::kGuildJoinPrevent;
  return IsGuildFull(turn.Data, guild) ? Reason::kGuildJoinLimitMember : Reason::kNoError;
}

// Checks nothing, so the caller must have made sure that the player has no guild and that there is
// room.
void AddMember(Turn& turn, Guild& guild, const Text& uid) {
  // A turn of the member's own, on the same records, lets Membership work on his account instead
  // of that of the turn's player.
  Turn theirs(turn.Data, turn.Records, uid);
  SetGuildMembership(Membership(theirs), guild.Info->UID, GuildPosition::Member, turn.Now);
  ShowGuildOnProfile(theirs.Player, *guild.Info);
  guild.Info->MemberUIDs.push_back(uid);
  CountMembers(*guild.Info);
  WithdrawApplications(turn, uid);
}

// The uid must not refer to an element of MemberUIDs, since the erasure moves the elements of that
// list.
void RemoveMember(Turn& turn, Guild& guild, const Text& uid) {
  Turn theirs(turn.Data, turn.Records, uid);
  EndGuildMembership(Membership(theirs), turn.Now);
  // An empty GuildInfo clears the name and emblem that the profile shows.
  ShowGuildOnProfile(theirs.Player, {});
  std::erase(guild.Info->MemberUIDs, uid);
  CountMembers(*guild.Info);
}

void UpdateMemberProfiles(Turn& turn, const Guild& guild) {
  for (const Text& uid : guild.Info->MemberUIDs) ShowGuildOnProfile(*turn.Other(uid).Player, *guild.Info);
}

List<Ref<GuildApplication>>& OpenApplications(const Turn& turn, Guild& guild) {
  const TimeSpan life = TimeSpan::FromHours(turn.Constants.GuildJoinRequestExpireTime);
  // An application is gone at the very moment its life ends: with 24 hours, one sent at 10:00 is
  // dropped from 10:00 the next day.
  std::erase_if(guild.Applications, [&](const auto& application) { return application->Time + life <= turn.Now; });
  return guild.Applications;
}

bool AcceptApplication(Turn& turn, Guild& guild, const Text& uid) {
  // The age of the application is not looked at. After a refusal it remains in the list, and the
  // caller decides what becomes of it.
  if (!FindBy(guild.Applications, &GuildApplication::UID, uid) || IsGuildFull(turn.Data, *guild.Info)) return false;
  AddMember(turn, guild, uid);
  return true;
}

void ContributeToGuild(Turn& turn, std::int32_t points) {
  if (!HasGuild(turn.Mine)) return;
  // The guild grows by what AddGuildContribution returns, not directly by the points.
  GrowGuild(turn.Data, *MyGuild(turn).Info, AddGuildContribution(turn.Constants, Membership(turn), points));
}

void LeaveAllGuilds(Turn& turn) {
  // Comes before the check for a guild, because a player without one may still have applications.
  WithdrawApplications(turn, turn.Player.UID);
  if (!HasGuild(turn.Mine)) return;
  Guild& guild = MyGuild(turn);
  // The last member takes the guild with him, so below there is always somebody left to lead it.
  if (guild.Info->MemberCount == 1) return DisbandGuild(turn, guild);
  // The position has to be read before RemoveMember ends the membership.
  const bool isLeader = Membership(turn).GuildPosition == GuildPosition::Leader;
  RemoveMember(turn, guild, turn.Player.UID);
  // AddMember appends, so the first UID is that of the oldest member.
  if (isLeader) turn.Other(guild.Info->MemberUIDs[0]).Player->GuildUserInfo->GuildPosition = GuildPosition::Leader;
}

void RequireFitText(const Text& text, TextLength length) {
  // Counts UTF-16 units, so a character outside the basic plane, such as most emoji, counts as
  // two.
  const int typed = engine::Utf16Length(text);
  const bool isOneLine = text.Str().find('\n') == std::string::npos;
  Require(isOneLine && typed >= length.Shortest && typed <= length.Longest, Reason::kGuildUpdateFailed);
}

}  // namespace game::server
