#pragma once

#include "protocol/growth/GuildHunt.h"
#include "standin/server/Turn.h"

// The hunts that the guilds have fought. Only the present season of each hunt is kept.
namespace game::server {

using HuntPlays = List<Ref<protocol::GuildHuntPlayInfo>>;

struct HuntSeason {
  std::int32_t HuntID = 0;
  std::int32_t ID = 0;
  DateTime Start{};
  DateTime End{};
};

// The present season of the hunt; refused for a hunt that has no row. Seasons change at the daily reset.
HuntSeason SeasonOf(const Turn& turn, std::int32_t huntID);
// The present season of every hunt.
List<HuntSeason> Seasons(const Turn& turn);

// What the guild's members, also former ones, have fought in this season, in the order in which it was recorded.
HuntPlays PlaysOf(const Turn& turn, const Text& guildUid, const HuntSeason& season);
// Empty when the guild has no such battle.
Ref<protocol::PlayLogInfo> HuntLogOf(const Turn& turn, const Text& guildUid, const Text& playUid);

// The damage that the boss has taken. Refused for a report without a boss.
std::int32_t HuntDamageOf(const protocol::PlayLogInfo& log);
// Counts the battle for the guild and for the player whom the log's BasicInfo names. Its TypeID is the hunt.
void RecordHunt(Turn& turn, const Text& guildUid, const Ref<protocol::PlayLogInfo>& log);

}  // namespace game::server
