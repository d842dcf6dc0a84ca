#include "model/GuildRules.h"

#include "gamedata/LogicDataManager.h"
#include "gamedata/tables/GameConstantsData.h"

namespace game {

using protocol::GuildPosition;

bool IsAllowed(GuildPosition position, GuildAction action) {
  const bool isLeader = position == GuildPosition::Leader;
  switch (action) {
    case GuildAction::kLeave: return !isLeader;
    case GuildAction::kAnswerApplications:
    case GuildAction::kSendMail: return isLeader || position == GuildPosition::Elder;
    case GuildAction::kChangeSettings:
    case GuildAction::kDisband:
    case GuildAction::kManageMembers: return isLeader;
  }
  return false;
}

Row<GuildLevelData> GuildLevelRow(const LogicDataManager& data, std::int32_t guildLevel) {
  Row<GuildLevelData> found;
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
  for (const auto& [level, row] : data.GuildLevelDataStorage()->GuildLevelDataDict()) {
    found = level;
    if (emblem <= row.EmblemEnabled) break;
  }
  return found;
}

bool CanAffordGuild(const GameConstantsData& constants, std::int64_t cash) { return cash > constants.GuildCreatePrice; }

bool HasWaitedForGuild(const GameConstantsData& constants, const protocol::GuildUserInfo& membership, DateTime now) {
  return now - membership.JoinDateTime >= TimeSpan::FromHours(constants.GuildJoinWaitTime);
}

}  // namespace game
