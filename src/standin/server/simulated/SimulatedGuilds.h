#pragma once

#include "standin/server/guild/Guilds.h"
#include "standin/server/guild/HuntRecords.h"

// How the simulated players behave in guilds. Each function works out what they have done by now.
namespace game::server {

// Founds the guild of each row of SimulatedGuildData that the store lacks. Throws DataError for a member who is no
// simulated player.
void AddSimulatedGuilds(const ServerTables& data, Transaction& records);

// A simulated leader accepts the player's application after a minute, or refuses it when the guild is full by then.
void AnswerApplicationsToSimulatedLeaders(Turn& turn);

// A few simulated players without a guild come, one after the other, to each guild that a real player has founded.
// They apply when it approves its members, and walk in when it is open.
void LetSimulatedPlayersApply(Turn& turn, Guild& guild);
void LetSimulatedPlayersWalkIn(Turn& turn, Guild& guild);

// What stands on the board of a simulated guild now; empty for any other guild. Nothing is stored for it.
List<Ref<protocol::GuildBoardMessageInfo>> SimulatedBoardMessages(const Turn& turn, const Text& guildUid);

// Each simulated member really fights the hunt once on each day of the season since he joined.
void LetSimulatedMembersHunt(Turn& turn, const Text& guildUid, const HuntSeason& season);

}  // namespace game::server
