/*
 * Counts a finished guild hunt, marks both rankings as out of date, and stores a fetched ranking
 * along with the guild's total damage.
 */
#include "player/answers/GuildHunt.h"

#include "player/GuildManager.h"

namespace game {

void ApplyGuildHuntFinish() {
  MyGuild().IncreaseHuntCount();
  MyGuild().IsGuildRankForceUpdate = true;
  MyGuild().IsGuildUserRankForceUpdate = true;
}

void ApplyGuildHuntRanking(const protocol::GuildHuntRankingResult& answer) {
  MyGuild().SetGuildRankList(answer.MyGuildRank, answer.GuildInfoList);
  MyGuild().GuildInfo->TotalDamage = answer.MyGuildTotalDamage;
}

}  // namespace game
