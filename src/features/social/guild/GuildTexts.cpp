/*
 * Turns guild values into texts for display, by plain functions that keep no state.
 */
#include "features/social/guild/GuildTexts.h"

#include "core/Format.h"
#include "gamedata/Data.h"
#include "shell/StringBagStorage.h"

namespace game {

std::string GetGuildJoinTypeString(protocol::GuildJoinType joinType) {
  switch (joinType) {
    case protocol::GuildJoinType::Nocondition: return Texts().GetString("ui_guild_join_type_nocondition");
    case protocol::GuildJoinType::Approve: return Texts().GetString("ui_guild_join_type_approve");
    case protocol::GuildJoinType::Prevent: return Texts().GetString("ui_guild_join_type_prevent");
  }
  return "";
}

std::string GuildMemberCountText(const protocol::GuildInfo& guild) {
  // With a limit of 30, 29 members give a plain 29/30, while a full guild gives 30/30 with only
  // the first number coloured. The limit comes from the row of the guild's level, so that level
  // must have one.
  const char* format = IsGuildFull(Data(), guild) ? "<color=#FF8200>{0}</color>/{1}" : "{0}/{1}";
  return Format(format, guild.MemberCount, GuildLevelRow(Data(), guild.Level)->MemberLimit);
}

std::string LengthHint(TextLength length) {
  return Texts().GetString("ui_general_error_length", length.Shortest, length.Longest);
}

}  // namespace game
