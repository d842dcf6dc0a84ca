/*
 * Founds the guilds of simulated players and works out what these players have done since,
 * whenever a turn asks. Nothing runs in the background: the stored times of founding, applying and
 * joining are compared with the present. The list of visitors and the play UIDs, which are the
 * same each time, keep repeated calls from doing a thing twice. Board messages are not stored at
 * all but calculated from the clock.
 */
#include "standin/server/simulated/SimulatedGuilds.h"

#include <algorithm>

#include "core/Format.h"
#include "core/TimeUtility.h"
#include "gamedata/tables/GuildHuntData.h"
#include "standin/server/Fight.h"
#include "standin/server/PlayLogs.h"
#include "standin/server/simulated/SimulatedPlayers.h"

namespace game::server {

using namespace protocol;

namespace {

constexpr TimeSpan kAnswerTime = TimeSpan::FromMinutes(1);
constexpr TimeSpan kTimeBetweenVisitors = TimeSpan::FromSeconds(30);
constexpr std::int64_t kMostVisitors = 5;  // This leaves room for real players.

// Empty for a guild that no row describes, which is how the functions below tell the guilds of
// real players apart.
Row<SimulatedGuildData> SimulatedGuildOf(const ServerTables& data, const Text& guildUid) {
  for (const auto& [id, row] : data.SimulatedGuilds.SimulatedGuildDataDict()) {
    if (guildUid == GuildUidOf(id)) return &row;
  }
  return {};
}

// Founding

// In a store from before the row was added, one of its members may have joined a real player's guild.
List<Row<SimulatedPlayerData>> FreeMembers(const ServerTables& data, Transaction& records,
                                           const SimulatedGuildData& row) {
  List<Row<SimulatedPlayerData>> members;
  for (const std::int32_t id : row.Members) {
    const auto player = data.SimulatedPlayers.GetSimulatedPlayerData(id);
    if (!player) throw DataError(Format("SimulatedGuildData, row {0}: there is no player {1}", row.ID, id));
    // The account must exist already, as the lookup is used unchecked; AddSimulatedAccounts makes
    // the accounts first.
    if (!HasGuild(*Accounts(records).Find(std::to_string(id)))) members.push_back(player);
  }
  return members;
}

void AddGuild(const ServerTables& data, Transaction& records, const SimulatedGuildData& row) {
  const auto members = FreeMembers(data, records, row);
  // No record is made in this case, so the next run tries again.
  if (members.empty()) return;
  // FoundGuild makes the player of its turn the leader, so the turn has to be that of the first
  // free member.
  Turn leader(data, records, std::to_string(members[0]->ID));
  Guild& guild = FoundGuild(leader, GuildUidOf(row.ID),
                            {.Name = row.Name,
                             .Notice = row.Notice,
                             .Level = 1,
                             .EmbelmIndex = row.Emblem,
                             .JoinType = row.JoinType,
                             .RestrictionAccountLevel = row.RequiredLevel});
  for (const auto& member : members) {
    const Text uid = std::to_string(member->ID);
    // FoundGuild has already added the leader, and a second call would list him twice.
    if (member != members[0]) AddMember(leader, guild, uid);
    GuildUserInfo& membership = *leader.Other(uid).Player->GuildUserInfo;
    // Ranks go by the members who are free, not by the row. If the first of three has another
    // guild, the second leads and the third is the elder.
    if (members.IndexOf(member) == 1) membership.GuildPosition = GuildPosition::Elder;
    membership.JoinDateTime = DateTime::Min();  // He has always been a member, so he has hunted all season.
    // With 30 Days and 100 a day, a member brings 3000, and the guild, which starts at level 1,
    // grows by each member's share in turn.
    membership.Contribution = member->Days * row.ContributionPerDay;
    GrowGuild(data, *guild.Info, membership.Contribution);
  }
}

// Joining

bool HasSimulatedLeader(const Turn& turn, const Guild& guild) {
  return std::ranges::any_of(guild.Info->MemberUIDs, [&](const Text& uid) {
    const auto member = turn.All().Find(uid);
    return member->Player->GuildUserInfo->GuildPosition == GuildPosition::Leader &&
           SimulatedPlayerOf(turn.Data, *member);
  });
}

// The next simulated player whose time to come to the guild has come; empty when there is none. Nobody comes twice, so
// a player who was refused or sent away stays away.
Text TakeNextVisitor(const Turn& turn, Guild& guild) {
  if (SimulatedGuildOf(turn.Data, guild.Info->UID)) return {};
  // Visitors fall due one by one after the founding: 70 seconds make 70 / 30 = 2, and from 150
  // seconds on it stays at 5.
  const std::int64_t due = std::min((turn.Now - guild.FoundedTime).Ticks / kTimeBetweenVisitors.Ticks, kMostVisitors);
  // The list also holds those who were refused or have left, so they use up a place among the
  // five.
  if (std::ssize(guild.SimulatedVisitors) >= due) return {};
  for (const auto& [id, row] : turn.Data.SimulatedPlayers.SimulatedPlayerDataDict()) {
    const Text uid = std::to_string(id);
    const auto account = turn.All().Find(uid);
    if (!account || guild.SimulatedVisitors.Contains(uid)) continue;
    // A player who cannot join now is passed over without being noted, so he may still come later.
    if (JoinRefusal(turn, *account, *guild.Info) != Reason::kNoError) continue;
    // Noting the visitor before returning him is what makes the loops of the callers end.
    guild.SimulatedVisitors.push_back(uid);
    return uid;
  }
  return {};
}

// Hunting

// The seed follows from the player and the day, so that each day's damage differs a little.
void Hunt(Turn& turn, const Account& member, std::int32_t huntID, const std::string& playUid, DateTime day) {
  const auto deck = FindBy(member.Player->DeckList, &DeckInfo::Type, DeckType::GuildHunt);
  const GuildUserInfo& membership = *member.Player->GuildUserInfo;
  // The day starts at the reset, which may be before he joined. With a reset at 4:00 and joining
  // at 15:00, the first battle is dated 15:00.
  const DateTime time = std::max(day, membership.JoinDateTime);
  const auto dayNumber = static_cast<std::int32_t>((day - DateTime::UnixEpoch()).TotalDays());
  const auto log =
      Fight(turn.Data, {.PlayUID = playUid,
                        .Seed = SimulatedPlayerOf(turn.Data, member)->ID + dayNumber,
                        .Player = PartyOf(turn.Data, member, deck->Deck),
                        .Type = PlayType::GuildHunt,
                        .Stage = turn.Data.GuildHuntDataStorage()->GetGuildHuntData(huntID)->StageInfoDataID,
                        .StartTime = time,
                        .FinishTime = time,
                        .TypeID = huntID});
  log->IsPlayerWin = true;  // A client reports every hunt as won.
  RecordHunt(turn, membership.GuildUID, log);
}

void HuntEachDay(Turn& turn, const Account& member, const HuntSeason& season, const HuntPlays& recorded) {
  // Days before the season are left out, because RecordHunt would count their battles for the
  // present one. A founding member joined at the earliest possible date, so he starts with the
  // season.
  const DateTime joined = std::max(member.Player->GuildUserInfo->JoinDateTime, season.Start);
  const DateTime firstDay = TimeUtility::CalculateLastHourResetTime(joined, turn.Constants.DailyRefreshTime);
  for (DateTime day = firstDay; day <= turn.Now; day = day + TimeSpan::FromDays(1)) {
    // The UID is made of the player, the hunt and the day, so a later call recognises the days
    // already fought and adds only the new ones. Changing its form would make the days of the
    // running season count again.
    const std::string playUid = Format("{0}-hunt-{1}-{2}", member.Player->UID.Str(), season.HuntID, day.UnixSeconds());
    if (!FindBy(recorded, &GuildHuntPlayInfo::PlayUID, playUid)) Hunt(turn, member, season.HuntID, playUid, day);
  }
}

}  // namespace

void AddSimulatedGuilds(const ServerTables& data, Transaction& records) {
  for (const auto& [id, row] : data.SimulatedGuilds.SimulatedGuildDataDict()) {
    // A disbanded guild still has its record and is therefore not founded anew.
    if (!records.Read<Guild>(GuildUidOf(id))) AddGuild(data, records, row);
  }
}

// An application counts even when it has expired by now, since it was answered long before that.
void AnswerApplicationsToSimulatedLeaders(Turn& turn) {
  for (const auto& known : turn.Records.ReadAll<Guild>()) {
    const auto application = FindBy(known->Applications, &GuildApplication::UID, turn.Player.UID);
    if (!application || turn.Now < application->Time + kAnswerTime || !HasSimulatedLeader(turn, *known)) continue;
    // The record is asked for to be changed only once an answer is due.
    Guild& guild = turn.Records.Change<Guild>(known->Info->UID);
    // A guild that is full turns the applicant down, and his application is removed so that it is
    // not answered again.
    if (!AcceptApplication(turn, guild, turn.Player.UID)) RemoveRecords(guild.Applications, {application});
  }
}

void LetSimulatedPlayersApply(Turn& turn, Guild& guild) {
  if (guild.Info->JoinType != GuildJoinType::Approve) return;
  // Each round first drops expired applications, which makes room. It ends when the list is full
  // or no visitor is due.
  while (std::ssize(OpenApplications(turn, guild)) < turn.Constants.GuildJoinReceiveMax) {
    const Text uid = TakeNextVisitor(turn, guild);
    if (uid.IsEmpty()) return;
    guild.Applications.push_back(MakeRef(GuildApplication{uid, turn.Now}));
  }
}

void LetSimulatedPlayersWalkIn(Turn& turn, Guild& guild) {
  if (guild.Info->JoinType != GuildJoinType::Nocondition) return;
  // Each AddMember raises the member count that JoinRefusal looks at, so the visits stop when the
  // guild is full.
  for (Text uid = TakeNextVisitor(turn, guild); !uid.IsEmpty(); uid = TakeNextVisitor(turn, guild)) {
    AddMember(turn, guild, uid);
  }
}

// The messages are spread evenly over the time that one lasts, and each is written again as it expires.
List<Ref<GuildBoardMessageInfo>> SimulatedBoardMessages(const Turn& turn, const Text& guildUid) {
  const auto row = SimulatedGuildOf(turn.Data, guildUid);
  if (!row) return {};
  const std::int64_t life = TimeSpan::FromDays(turn.Constants.GuildBoardExpiredDay).Ticks;
  List<Ref<GuildBoardMessageInfo>> messages;
  for (const std::string& text : row->Messages) {
    // The number of messages made so far serves as the index. With a life of 10 days and 5
    // messages, the shifts are 0, 2, 4, 6 and 8 days.
    const std::int64_t shift = life / std::ssize(row->Messages) * std::ssize(messages);
    // The remainder is always less than the life, so the expiry calculated below lies in the
    // future.
    const TimeSpan age{(turn.Now.Ticks - shift) % life};
    // The writers start over when there are more messages than members: with three members, the
    // first also writes the fourth message.
    const Text writer = std::to_string(row->Members[messages.size() % row->Members.size()]);
    messages.push_back(MakeRef(GuildBoardMessageInfo{writer, guildUid, text, turn.Now - age + TimeSpan{life}}));
  }
  return messages;
}

void LetSimulatedMembersHunt(Turn& turn, const Text& guildUid, const HuntSeason& season) {
  const auto guild = turn.Records.Read<Guild>(guildUid);
  if (!guild) return;
  // Read once for all members. Battles added during the loop need not appear in it, since each
  // play UID names its own player and day.
  const HuntPlays recorded = PlaysOf(turn, guildUid, season);
  for (const Text& uid : guild->Info->MemberUIDs) {
    const auto member = turn.All().Find(uid);
    // Real members are passed over, as their battles come from their own reports.
    if (SimulatedPlayerOf(turn.Data, *member)) HuntEachDay(turn, *member, season, recorded);
  }
}

}  // namespace game::server
