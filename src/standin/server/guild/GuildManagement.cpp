/*
 * Answers the requests about a guild itself: who is in it, how it is founded and set up, who holds
 * which position, and how it ends. Changes to an existing guild first pass MyGuild with the action
 * they need, which checks the player's right to it; actions on one member go through
 * ManagedMember, which also checks the target. The guild's record holds the settings and the UIDs
 * of the members, while position and contribution are in each player's own record. Founding and
 * changing share the checks of TakeSettings.
 */
#include "engine/Words.h"
#include "standin/server/Answers.h"
#include "standin/server/Players.h"
#include "standin/server/guild/Guilds.h"
#include "standin/server/simulated/SimulatedGuilds.h"

namespace game::server {

using namespace protocol;

namespace {

// Simulated players walk in whenever a member asks who is there: here, and for the list of members.
GuildInfoResult GetGuildInfo(Turn& turn, const GuildInfoRequest&) {
  if (!HasGuild(turn.Mine)) return {};
  Guild& guild = MyGuild(turn);
  LetSimulatedPlayersWalkIn(turn, guild);
  return {.GuildInfo = guild.Info};
}

GuildUserInfoListResult GuildUserInfoList(Turn& turn, const GuildUserInfoListRequest& request) {
  const bool isMine = HasGuild(turn.Mine) && request.GuildUID == turn.Player.GuildUserInfo->GuildUID;
  // Comes before the guild is read, so that those who walk in now are already in the list. Looking
  // at another guild brings nobody in.
  if (isMine) LetSimulatedPlayersWalkIn(turn, MyGuild(turn));
  const auto guild = turn.Records.Read<Guild>(request.GuildUID);
  Require(!!guild, Reason::kGuildInvalidID);
  GuildUserInfoListResult result;
  for (const Text& uid : guild->Info->MemberUIDs) {
    const auto member = turn.All().Find(uid);
    result.GuildUserInfoList.push_back(member->Player->GuildUserInfo);
    result.playerInfoList.push_back(PlayerOf(turn.Data, *member));
  }
  // The higher position comes first, and contribution decides between equal positions. Only this
  // list is sorted; playerInfoList stays in the order of MemberUIDs, so the two do not share an
  // index.
  std::ranges::stable_sort(result.GuildUserInfoList, std::greater(),
                           [](const auto& member) { return std::pair(member->GuildPosition, member->Contribution); });
  return result;
}

// The requests to found and to change a guild have the same five fields.
template <class Request>
void TakeSettings(const Turn& turn, GuildInfo& guild, const Request& request) {
  // All checks come before the first assignment, so refused settings leave the guild info
  // untouched. The emblem is checked against guild.Level, which must be set by then.
  RequireFitText(request.Name, kGuildNameLength);
  RequireFitText(request.Notice, kGuildNoticeLength);
  // A JoinType of zero counts as not chosen and is refused.
  Require(engine::HasOnlyWordCharacters(request.Name) && request.JoinType != GuildJoinType{} &&
              IsGuildEmblemOpen(turn.Data, guild.Level, request.GuildEmblemIndex) &&
              turn.Constants.GuildRestrictionAccountLevel.Contains(request.RestrictionAccountLevel),
          Reason::kGuildUpdateFailed);
  guild.Name = request.Name;
  guild.Notice = request.Notice;
  guild.EmbelmIndex = request.GuildEmblemIndex;
  guild.RestrictionAccountLevel = request.RestrictionAccountLevel;
  guild.JoinType = request.JoinType;
}

// No guild's record is ever removed, so their number never repeats. The simulated guilds have the numbers below 1000.
std::string FreeGuildUid(const Turn& turn) {
  constexpr std::size_t kFirstNumber = 1001;
  // With 12 guild records committed, the next number is 1013. Disbanded guilds still count.
  return GuildUidOf(static_cast<std::int32_t>(kFirstNumber + turn.Records.Committed().OfKind(Guild::kKind).size()));
}

GuildCreateResult GuildCreate(Turn& turn, const GuildCreateRequest& request) {
  Require(!HasGuild(turn.Mine), Reason::kGuildJoinAlreadyGuildMember);
  Require(HasWaitedForGuild(turn.Constants, Membership(turn), turn.Now), Reason::kGuildJoinNotTime);
  Require(CanAffordGuild(turn.Constants, turn.Count(ItemID::Cash)), Reason::kUserCashNotEnough);
  turn.PayCash(turn.Constants.GuildCreatePrice);
  // The level has to be there before TakeSettings, which uses it to decide whether the emblem is
  // open.
  GuildInfo settings{.Level = 1};
  TakeSettings(turn, settings, request);
  return {.GuildInfo = FoundGuild(turn, FreeGuildUid(turn), settings).Info};
}

GuildInfoChangeResult GuildInfoChange(Turn& turn, const GuildInfoChangeRequest& request) {
  Guild& guild = MyGuild(turn, GuildAction::kChangeSettings);
  // Compared before TakeSettings overwrites the old name. Changing only the other settings is
  // free.
  if (request.Name != guild.Info->Name) turn.PayCash(turn.Constants.GuildNameChangePrice);
  TakeSettings(turn, *guild.Info, request);
  // Has to follow TakeSettings, so that the members' profiles are updated from the new settings.
  UpdateMemberProfiles(turn, guild);
  return {};
}

// The membership of another member of the leader's guild. That member may have left meanwhile, so all three actions on
// a member use the one refusal that does not lead to the login.
GuildUserInfo& ManagedMember(Turn& turn, const Text& uid) {
  const Guild& guild = MyGuild(turn, GuildAction::kManageMembers);
  // Keeps the leader from dismissing or kicking himself, and from handing the guild to himself,
  // which would leave it without a leader.
  Require(uid != turn.Player.UID, Reason::kGuildUserPositionError);
  Require(guild.Info->MemberUIDs.Contains(uid), Reason::kGuildManagementKickUserInvalidID);
  return *turn.Other(uid).Player->GuildUserInfo;
}

GuildLeaderDelegateResult GuildLeaderDelegate(Turn& turn, const GuildLeaderDelegateRequest& request) {
  // The order matters: ManagedMember checks the player's right by his position, which the next
  // line takes away. The former leader becomes a plain member, not an elder.
  ManagedMember(turn, request.UserUID).GuildPosition = GuildPosition::Leader;
  Membership(turn).GuildPosition = GuildPosition::Member;
  return {};
}

GuildElderAppointResult GuildElderAppoint(Turn& turn, const GuildElderAppointRequest& request) {
  ManagedMember(turn, request.UserUID).GuildPosition = request.isAppoint ? GuildPosition::Elder : GuildPosition::Member;
  return {};
}

GuildUserKickResult GuildUserKick(Turn& turn, const GuildUserKickRequest& request) {
  // Called for its checks alone, which is why MyGuild below is asked without an action.
  ManagedMember(turn, request.UserUID);
  RemoveMember(turn, MyGuild(turn), request.UserUID);
  return {};
}

GuildDisbandResult GuildDisband(Turn& turn, const GuildDisbandRequest&) {
  DisbandGuild(turn, MyGuild(turn, GuildAction::kDisband));
  return {};
}

const RegisterAnswers kAnswers([](Answers& answers) {
  answers.On(GetGuildInfo);
  answers.On(GuildUserInfoList);
  answers.On(GuildCreate);
  answers.On(GuildInfoChange);
  answers.On(GuildLeaderDelegate);
  answers.On(GuildElderAppoint);
  answers.On(GuildUserKick);
  answers.On(GuildDisband);
});

}  // namespace
}  // namespace game::server
