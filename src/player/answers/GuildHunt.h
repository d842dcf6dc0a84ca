#pragma once

namespace protocol {
struct GuildHuntRankingResult;
}

// What the answers to the requests in net/api/GuildHunt.cpp change in the GuildManager.
namespace game {

// GiveBattleReward() gives the reward.
void ApplyGuildHuntFinish();
void ApplyGuildHuntRanking(const protocol::GuildHuntRankingResult& answer);

}  // namespace game
