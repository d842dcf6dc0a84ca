#pragma once

namespace protocol {
struct GuildHuntRankingResult;
}

// What the answers to the requests in net/api/GuildHunt.cpp change in the GuildManager.
namespace game {

// The screen that shows the hunt's reward gives it.
void ApplyGuildHuntFinish();
void ApplyGuildHuntRanking(const protocol::GuildHuntRankingResult& answer);

}  // namespace game
