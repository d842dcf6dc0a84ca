#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "standin/server/Account.h"
#include "standin/server/ServerTables.h"
#include "standin/server/arena/ArenaEntry.h"

// No request may walk through all accounts: there can be tens of thousands. So the Store keeps named lists of them up
// to date, and Accounts looks there. A new way to find accounts is a name here and a line in ListingsOf. The lists are
// made anew at each start, so a new one holds the old accounts too.
namespace game::server::lists {

std::string WithID(std::string_view id);
std::string WithPlatform(std::string_view name);
std::string WithCSID(std::string_view csid);
std::string AskedForFriendshipBy(std::string_view uid);
// On these three the real players stand before the simulated ones, and among them whoever logged in last.
std::string Everybody();
std::string InChapter(std::int32_t chapter);
std::string WithVictory(protocol::PlayType type, std::int32_t stageID);

// Of those who have come equally far, whoever got there first stands first.
std::string Ranking(protocol::RankingType type);
// Each milestone has a list whose name begins like this. Whoever reached it first stands first.
inline constexpr std::string_view kMilestones = "milestone:";
std::string WithMilestone(std::int32_t stageID);

// These two hold ArenaEntry records instead of accounts. Of equal scores the one that was reached first stands first.
std::string InArena(std::int32_t arenaID, std::int32_t season);
std::string DefendingInArena(std::int32_t arenaID, std::int32_t season);

// A place on a list. The highest score stands first; among equal scores the earliest Time, and then the oldest account.
struct Listing {
  std::string List;
  std::int64_t Score = 0;
  DateTime Time{};
};
std::vector<Listing> ListingsOf(const ServerTables& data, const Account& account);
std::vector<Listing> ListingsOf(const ArenaEntry& entry);
Listing ByArenaScore(std::string list, const ArenaEntry& entry);

// The last stage or floor that the player has cleared; 0 without one.
std::int32_t RankingScore(const Account& account, protocol::RankingType type);

}  // namespace game::server::lists
