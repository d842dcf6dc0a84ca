/*
 * Answers what a guild position, level or balance allows, and applies membership and contribution
 * changes directly to the records passed in. Limits come from the guild level table and the game
 * constants, so nothing is remembered here between calls. Leaving a guild runs the same reset as
 * joining one, with an empty guild id. AddGuildContribution caps points by the day and returns
 * what counted, while GrowGuild has no cap of its own and takes its amount as given.
 */
#include "model/GuildRules.h"

#include <algorithm>

#include "gamedata/LogicDataManager.h"
#include "gamedata/tables/GameConstantsData.h"

namespace game {

using protocol::GuildPosition;

namespace {

void ClearHuntCounts(protocol::GuildUserInfo& membership) {
  for (const auto& hunt : membership.GuildHuntCountInfos) hunt->HuntCount = 0;
}

}  // namespace

bool IsAllowed(GuildPosition position, GuildAction action) {
  const bool isLeader = position == GuildPosition::Leader;
  switch (action) {
    // The one action that the leader is denied and every other position has.
    case GuildAction::kLeave: return !isLeader;
    case GuildAction::kAnswerApplications:
    case GuildAction::kSendMail: return isLeader || position == GuildPosition::Elder;
    case GuildAction::kChangeSettings:
    case GuildAction::kDisband:
    case GuildAction::kManageMembers: return isLeader;
  }
  // Reached only by a value outside the enum, which is denied.
  return false;
}

Row<GuildLevelData> GuildLevelRow(const LogicDataManager& data, std::int32_t guildLevel) {
  Row<GuildLevelData> found;
  // Keeps the latest row while searching, so a failed search ends on the last one: with levels 1
  // to 10, level 12 gets row 10. The callers below dereference the result, so the table needs at
  // least one row.
  for (const auto& [level, row] : data.GuildLevelDataStorage()->GuildLevelDataDict()) {
    found = &row;
    if (level == guildLevel) break;
  }
  return found;
}

bool IsGuildFull(const LogicDataManager& data, const protocol::GuildInfo& guild) {
  return guild.MemberCount >= GuildLevelRow(data, guild.Level)->MemberLimit;
}

bool IsGuildEmblemOpen(const LogicDataManager& data, std::int32_t guildLevel, std::int32_t emblem) {
  return emblem >= 1 && emblem <= GuildLevelRow(data, guildLevel)->EmblemEnabled;
}

std::int32_t GuildLevelOfEmblem(const LogicDataManager& data, std::int32_t emblem) {
  std::int32_t found = 0;
  // Relies on rows in rising order of level and emblem count. If levels 1, 2 and 3 open 3, 5 and 8
  // emblems, emblem 4 gives level 2 and emblem 9 gives level 3.
  for (const auto& [level, row] : data.GuildLevelDataStorage()->GuildLevelDataDict()) {
    found = level;
    if (emblem <= row.EmblemEnabled) break;
  }
  return found;
}

bool CanAffordGuild(const GameConstantsData& constants, std::int64_t cash) { return cash > constants.GuildCreatePrice; }

bool HasWaitedForGuild(const GameConstantsData& constants, const protocol::GuildUserInfo& membership, DateTime now) {
  // Exactly the full wait is enough.
  return now - membership.JoinDateTime >= TimeSpan::FromHours(constants.GuildJoinWaitTime);
}

void SetGuildMembership(protocol::GuildUserInfo& membership, const Text& guildUID, GuildPosition position,
                        DateTime now) {
  membership.GuildUID = guildUID;
  membership.GuildPosition = position;
  membership.JoinDateTime = now;
  membership.LastCheckTime = now;
  // DailyContribution is not reset here, so points earned today in one guild still use up the
  // daily limit in the next.
  membership.Contribution = 0;
  membership.DailyMessageCount = 0;
}

void EndGuildMembership(protocol::GuildUserInfo& membership, DateTime now) {
  SetGuildMembership(membership, {}, GuildPosition::Member, now);
  ClearHuntCounts(membership);
}

void ResetGuildDailyCounters(protocol::GuildUserInfo& membership) {
  membership.DailyMessageCount = 0;
  membership.DailyContribution = 0;
  ClearHuntCounts(membership);
}

std::int32_t AddGuildContribution(const GameConstantsData& constants, protocol::GuildUserInfo& membership,
                                  std::int32_t points) {
  // With a maximum of 100 and 80 already earned, 50 points add 20. The floor of 0 matters when the
  // day's total is above the maximum, where a negative remainder would take points away.
  const std::int32_t remaining = std::max(constants.GuildContributionDailyMax - membership.DailyContribution, 0);
  const std::int32_t added = std::min(points, remaining);
  membership.DailyContribution += added;
  membership.Contribution += added;
  return added;
}

void GrowGuild(const LogicDataManager& data, protocol::GuildInfo& guild, std::int32_t contribution) {
  // Without this, a call with nothing to add could still raise the level from Exp left over by an
  // earlier large contribution.
  if (contribution == 0) return;
  // An exact lookup, unlike GuildLevelRow: at a level without a row the guild still collects Exp
  // but does not rise.
  const auto level = data.GuildLevelDataStorage()->GetGuildLevelData(guild.Level);
  guild.TotalContribution += contribution;
  guild.Exp += contribution;
  if (!level || level->ExpRequired == 0 || guild.Exp < level->ExpRequired) return;
  // The surplus carries over. With 100 required, 90 Exp plus 250 gives 340, which leaves 240 and
  // one level more; the next contribution can raise it again.
  guild.Exp -= level->ExpRequired;
  ++guild.Level;
}

}  // namespace game
