#pragma once

#include <cstdint>

#include "core/DateTime.h"
#include "core/Row.h"
#include "gamedata/tables/GuildLevelData.h"
#include "protocol/growth/Guild.h"

// The rules of guilds that the screens and the game server both follow.
namespace game {

class LogicDataManager;
struct GameConstantsData;

// The lengths that a typed text may have, both included, counted in UTF-16 units.
struct TextLength {
  int Shortest = 0;
  int Longest = 0;
};

// A guild's name is one word, like a nickname. The other three are free text.
inline constexpr TextLength kGuildNameLength{2, 8};
inline constexpr TextLength kGuildNoticeLength{1, 80};
inline constexpr TextLength kGuildMailLength{2, 80};
inline constexpr TextLength kGuildBoardMessageLength{1, 100};

// What only some positions in a guild may do.
enum class GuildAction {
  kChangeSettings,
  kAnswerApplications,
  kSendMail,
  kLeave,
  kDisband,
  kManageMembers,  // kick, appoint or dismiss an elder, hand over the lead
};

bool IsAllowed(protocol::GuildPosition position, GuildAction action);

// A level that the table lacks gets the table's last row, because the server may know more levels than the client.
Row<GuildLevelData> GuildLevelRow(const LogicDataManager& data, std::int32_t guildLevel);
bool IsGuildFull(const LogicDataManager& data, const protocol::GuildInfo& guild);

// Emblems count from 1.
bool IsGuildEmblemOpen(const LogicDataManager& data, std::int32_t guildLevel, std::int32_t emblem);
// Returns the first guild level that opens the emblem, or the last level when none does.
std::int32_t GuildLevelOfEmblem(const LogicDataManager& data, std::int32_t emblem);

// Founding a guild needs more cash than it costs; exactly the price is not enough.
bool CanAffordGuild(const GameConstantsData& constants, std::int64_t cash);
// Whether enough time has passed since the player left his last guild.
bool HasWaitedForGuild(const GameConstantsData& constants, const protocol::GuildUserInfo& membership, DateTime now);

// Starts a membership in a guild without contribution or board messages.
void SetGuildMembership(protocol::GuildUserInfo& membership, const Text& guildUID, protocol::GuildPosition position,
                        DateTime now);
// The time of leaving is stored as JoinDateTime, because the wait for the next guild counts from it.
void EndGuildMembership(protocol::GuildUserInfo& membership, DateTime now);
// Resets the counters of board messages, contribution and hunts. Only the server resets that of guild mails.
void ResetGuildDailyCounters(protocol::GuildUserInfo& membership);

// Adds as many of the mission points as the daily limit leaves room for, and returns that number.
std::int32_t AddGuildContribution(const GameConstantsData& constants, protocol::GuildUserInfo& membership,
                                  std::int32_t points);
// A contribution raises the guild by one level at most, however large it is.
void GrowGuild(const LogicDataManager& data, protocol::GuildInfo& guild, std::int32_t contribution);

}  // namespace game
