/*
 * Keeps the client's picture of the player's guild in step with joining, leaving, promotions,
 * contributions and hunts. The player's own membership is reached through GuildUserInfo() and
 * lives in the player's state, while the guild's record, the member lists and the rankings are
 * held here. A member can therefore stand in several places, and a change has to reach each of
 * them. Fetched lists carry the time at which they were stored, which decides whether they can be
 * shown again. Methods that change the membership expect it to be present.
 */
#include "player/GuildManager.h"

#include <algorithm>

#include "core/Clock.h"
#include "core/Records.h"
#include "core/TimeUtility.h"
#include "gamedata/Data.h"
#include "gamedata/tables/GameConstantsData.h"
#include "model/GuildRules.h"
#include "player/ClientDataManager.h"
#include "protocol/growth/Mission.h"

namespace game {
namespace {

using protocol::GuildPosition;

constexpr TimeSpan kFreshFor = TimeSpan::FromMinutes(1);

// Lets FindBy and RemoveBy match an entry by the uid inside its membership record.
const std::string& UidOf(const UIGuildUserInfoData& member) { return member.GuildUserInfo->UID; }

// MemberCount is stored beside the uids, so it has to be brought in line after they grow.
void CountMembers(protocol::GuildInfo& guild) { guild.MemberCount = static_cast<int>(guild.MemberUIDs.size()); }

bool Holds(const List<Text>& uids, std::string_view uid) {
  return std::any_of(uids.begin(), uids.end(), [uid](const Text& known) { return known == uid; });
}

}  // namespace

const Ref<protocol::GuildUserInfo>& GuildManager::GuildUserInfo() const { return Player().GuildUserInfo; }

// A membership record alone is not enough; without a guild's uid in it the player has no guild.
bool GuildManager::HasGuild() const { return GuildUserInfo() && !GuildUserInfo()->GuildUID.IsEmpty(); }

bool GuildManager::MayDo(GuildAction action) const {
  return HasGuild() && IsAllowed(GuildUserInfo()->GuildPosition, action);
}

bool GuildManager::IsMyGuildUser(std::string_view uid) const { return GuildInfo && Holds(GuildInfo->MemberUIDs, uid); }

// The pointer leads into the dictionary. Use it at once and do not keep it across
// UpdateGuildUserInfos, which puts a new list in its place.
const List<Ref<UIGuildUserInfoData>>* GuildManager::GetGuildUserInfoList(std::string_view guildUID) const {
  const auto* members = m_guildUserInfoDict.Find(guildUID);
  return members ? &members->Entries : nullptr;
}

Ref<UIGuildUserInfoData> GuildManager::GetMyGuildUserInfo(std::string_view uid) const {
  const auto* members = GuildInfo ? GetGuildUserInfoList(GuildInfo->UID) : nullptr;
  return members ? FindBy(*members, UidOf, uid) : nullptr;
}

void GuildManager::UpdateGuildUserInfos(const std::string& guildUID, const List<Ref<protocol::PlayerInfo>>& players,
                                        const List<Ref<protocol::GuildUserInfo>>& memberships) {
  // An answer without players leaves the earlier list and its time as they were.
  if (players.empty()) return;
  Fetched<Ref<UIGuildUserInfoData>> members{.Time = Clock::UtcNow(), .Entries = {}};
  for (const auto& membership : memberships) {
    // The memberships set the order, and one without a matching player is dropped: three
    // memberships with two known players give two entries.
    const auto player = FindBy(players, &protocol::PlayerInfo::UID, membership->UID);
    if (player) members.Entries.push_back(MakeRef(UIGuildUserInfoData{player, membership}));
  }
  m_guildUserInfoDict.Set(guildUID, std::move(members));
}

bool GuildManager::IsGuildUserListFresh(std::string_view guildUID) const {
  const auto* members = m_guildUserInfoDict.Find(guildUID);
  // A list stored at 12:00:00 is fresh up to and including 12:01:00, unless the flag demands a new
  // one. Storing and checking both use Clock::UtcNow(), whereas the rankings use the server's time
  // for both; mixing the two would falsify the age.
  return !IsGuildUserListForceUpdate && members && members->Time + kFreshFor >= Clock::UtcNow();
}

bool GuildManager::IsGuildRankListFresh() const {
  return !IsGuildRankForceUpdate && GuildRankInfosTuple.Time + kFreshFor >= TimeUtility::ServerBaseUtcNow();
}

bool GuildManager::IsGuildUserRankListFresh() const {
  return !IsGuildUserRankForceUpdate && GuildUserRankInfosTuple.Time + kFreshFor >= TimeUtility::ServerBaseUtcNow();
}

void GuildManager::LeaveGuildProcess() {
  GuildInfo = {};
  JoinRquestPlayerList.clear();
  // The membership record is changed in place, not dropped, so InitGuildUserInfos can fill it
  // again when the player joins another guild.
  EndGuildMembership(*GuildUserInfo(), TimeUtility::ServerBaseUtcNow());
  UpdateClientGuildInfo({});
}

// Sets the membership, name and emblem, but leaves the GuildInfo field to the caller.
void GuildManager::InitGuildUserInfos(const Ref<protocol::GuildInfo>& guild, bool isLeader) {
  const GuildPosition position = isLeader ? GuildPosition::Leader : GuildPosition::Member;
  SetGuildMembership(*GuildUserInfo(), guild->UID, position, TimeUtility::ServerBaseUtcNow());
  // Added only when missing, so that a record which already lists the player does not count him
  // twice.
  if (!Holds(guild->MemberUIDs, Player().UserUID)) guild->MemberUIDs.push_back(Player().UserUID);
  CountMembers(*guild);
  UpdateClientGuildInfo(guild);
}

void GuildManager::UpdateClientGuildInfo(const Ref<protocol::GuildInfo>& guild) {
  EditPlayer().GuildEmblemIndex = guild ? guild->EmbelmIndex : 0;
  EditPlayer().GuildName = guild ? guild->Name.Str() : std::string();
}

void GuildManager::AcceptJoinRequests(const List<Text>& uids, const List<Text>& failedUids) {
  for (const Text& uid : uids) {
    // With uids A, B and C and B failed, A and C move from the applicants to the members, and B
    // stays in the list.
    if (Holds(failedUids, uid)) continue;
    RemoveBy(JoinRquestPlayerList, &protocol::PlayerInfo::UID, uid);
    if (GuildInfo && !IsMyGuildUser(uid)) GuildInfo->MemberUIDs.push_back(uid);
  }
  if (GuildInfo) CountMembers(*GuildInfo);
}

// Several at once are always all there are.
void GuildManager::RefuseJoinRequests(const List<Text>& uids) {
  // With two or more uids the list is emptied as a whole and the loop finds nothing more; a single
  // uid removes just its own entry.
  if (uids.size() > 1) JoinRquestPlayerList.clear();
  for (const Text& uid : uids) RemoveBy(JoinRquestPlayerList, &protocol::PlayerInfo::UID, uid);
}

List<Ref<UIGuildUserInfoData>>* GuildManager::MyMembers() {
  auto* members = GuildInfo ? m_guildUserInfoDict.Find(GuildInfo->UID) : nullptr;
  return members ? &members->Entries : nullptr;
}

void GuildManager::KickUser(std::string_view uid) {
  if (!GuildInfo) return;
  // The count drops only if a uid was really removed, so a repeated call does not lower it again.
  if (std::erase_if(GuildInfo->MemberUIDs, [uid](const Text& member) { return member == uid; }) > 0) {
    --GuildInfo->MemberCount;
  }
  if (auto* members = MyMembers()) RemoveBy(*members, UidOf, uid);
}

void GuildManager::SetPosition(std::string_view uid, GuildPosition position) {
  // Without a fetched member list, or with a uid that is not in it, nothing changes.
  const auto member = GetMyGuildUserInfo(uid);
  if (member) member->GuildUserInfo->GuildPosition = position;
}

void GuildManager::EdlerAppoint(std::string_view uid, bool isAppoint) {
  SetPosition(uid, isAppoint ? GuildPosition::Elder : GuildPosition::Member);
}

void GuildManager::LeaderDelegate(std::string_view uid) {
  GuildUserInfo()->GuildPosition = GuildPosition::Member;
  JoinRquestPlayerList.clear();
  // The player's entry in the member list may be a different record from his own membership above,
  // so both are set.
  SetPosition(Player().UserUID, GuildPosition::Member);
  SetPosition(uid, GuildPosition::Leader);
}

void GuildManager::AddGuildBaordMessage(const std::string& message) {
  const auto life = TimeSpan::FromDays(Player().GameConstants().GuildBoardExpiredDay);
  GuildBoardMessageInfoList.push_back(
      MakeRef(protocol::GuildBoardMessageInfo{.UID = Player().UserUID,
                                              .GuildUID = GuildUserInfo()->GuildUID,
                                              .Message = message,
                                              .ExpiredTime = TimeUtility::ServerBaseUtcNow() + life}));
  ++GuildUserInfo()->DailyMessageCount;
}

void GuildManager::UpdateContribution(const Ref<protocol::MissionPointInfo>& missionPoint) {
  if (!missionPoint || !HasGuild()) return;
  // Has to come before the points are added; otherwise a later reset would wipe the first points
  // of the new day.
  RefreshDailyCounters();
  const auto& membership = GuildUserInfo();
  const int added = AddGuildContribution(Player().GameConstants(), *membership, missionPoint->Point);
  // The guild grows by what AddGuildContribution returned, not by the raw points.
  if (GuildInfo) GrowGuild(Data(), *GuildInfo, added);
}

void GuildManager::RefreshDailyCounters() {
  protocol::GuildUserInfo& membership = *GuildUserInfo();
  const DateTime now = TimeUtility::ServerBaseUtcNow();
  const int resetHour = Player().GameConstants().DailyRefreshTime;
  // With a reset at 5:00 and a last check yesterday at 23:00, a call at 6:00 resets the counters.
  // Another at 7:00 does not, because the last check has moved to 6:00.
  if (TimeUtility::CalculateLastHourResetTime(now, resetHour) > membership.LastCheckTime) {
    ResetGuildDailyCounters(membership);
  }
  membership.LastCheckTime = now;
}

void GuildManager::UpdateGuildHuntInfo(List<Ref<protocol::GuildHuntInfo>> hunts,
                                       OrderedMap<int, List<Ref<protocol::GuildHuntPlayInfo>>> myHunts) {
  GuildHuntInfos = std::move(hunts);
  MyGuildHuntInfoDict = std::move(myHunts);
  // The current hunt is looked up again because the former one belongs to the replaced list; the
  // choice returns to the base hunt.
  SetCurrentHunt(kBaseHuntID);
}

void GuildManager::SetCurrentHunt(int huntID) {
  CurrentGuildHuntInfo = FindBy(GuildHuntInfos, &protocol::GuildHuntInfo::HuntID, huntID);
}

Ref<protocol::GuildHuntCountInfo> GuildManager::GetHuntCount(int huntID) const {
  return FindBy(GuildUserInfo()->GuildHuntCountInfos, &protocol::GuildHuntCountInfo::HuntID, huntID);
}

void GuildManager::IncreaseHuntCount() {
  auto& counters = GuildUserInfo()->GuildHuntCountInfos;
  // The first attempt at a hunt creates its counter; until then GetHuntCount finds none. A current
  // hunt must have been set.
  ++FindOrAdd(counters, &protocol::GuildHuntCountInfo::HuntID, CurrentGuildHuntInfo->HuntID)->HuntCount;
}

void GuildManager::SetGuildRankList(int myRank, List<Ref<protocol::GuildInfo>> guilds) {
  GuildRankInfosTuple = {.Time = TimeUtility::ServerBaseUtcNow(), .Entries = std::move(guilds)};
  CurrentRank = myRank;
}

void GuildManager::UpdateUsrRankInfos(List<Ref<protocol::GuildHuntPlayInfo>> rankings) {
  GuildUserRankInfosTuple = {.Time = TimeUtility::ServerBaseUtcNow(), .Entries = std::move(rankings)};
}

}  // namespace game
