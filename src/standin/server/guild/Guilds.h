#pragma once

#include <string>
#include <string_view>

#include "model/GuildRules.h"
#include "protocol/Codec.h"
#include "protocol/growth/Guild.h"
#include "standin/server/Turn.h"

// What all answers about guilds share. A player's membership stands in his account, together with the guild's name and
// emblem, because the login answer and the profiles tell them. The functions here keep both sides in step.
namespace game::server {

struct GuildApplication {
  Text UID{};  // of the applicant
  DateTime Time{};
};

// A disbanded guild keeps its record, because it stays in the ranking until the season ends.
struct Guild {
  static constexpr std::string_view kKind = "guild";  // its key is Info->UID, which is also the ID to search for

  Ref<protocol::GuildInfo> Info{};
  DateTime FoundedTime{};
  List<Ref<GuildApplication>> Applications{};
  List<Text> SimulatedVisitors{};  // the simulated players who have applied or walked in
};

inline std::string GuildUidOf(std::int32_t number) { return "G" + std::to_string(number); }

// Stores a new guild with these settings, and makes the player its leader.
Guild& FoundGuild(Turn& turn, const std::string& uid, protocol::GuildInfo settings);
// Removes all members and applications.
void DisbandGuild(Turn& turn, Guild& guild);

// The player's membership, with new daily counters when a new day has begun and with a count for each hunt.
protocol::GuildUserInfo& Membership(Turn& turn);
bool HasGuild(const Account& account);
// Refused for a player without a guild.
Guild& MyGuild(Turn& turn);
// Also refused when the player's position does not allow the action.
Guild& MyGuild(Turn& turn, GuildAction action);

// Why the account can neither join the guild nor apply to it; kNoError when it can.
Reason JoinRefusal(const Turn& turn, const Account& account, const protocol::GuildInfo& guild);
// The part of JoinRefusal that depends on the guild: its join type, required level and member limit.
Reason AdmissionRefusal(const Turn& turn, const Account& account, const protocol::GuildInfo& guild);
// Also withdraws the player's applications to all guilds.
void AddMember(Turn& turn, Guild& guild, const Text& uid);
void RemoveMember(Turn& turn, Guild& guild, const Text& uid);
// Copies the guild's name and emblem into the accounts of its members.
void UpdateMemberProfiles(Turn& turn, const Guild& guild);

// Drops the applications that have expired, and returns the others.
List<Ref<GuildApplication>>& OpenApplications(const Turn& turn, Guild& guild);
// Returns false and changes nothing when the player has not applied or the guild is full.
bool AcceptApplication(Turn& turn, Guild& guild, const Text& uid);

// Mission points become the player's contribution and the guild's experience.
void ContributeToGuild(Turn& turn, std::int32_t points);
// For an account that is being deleted. A leader's guild passes to the member who has been in it longest.
void LeaveAllGuilds(Turn& turn);

// Checks a text that the player typed as the client's input field does.
void RequireFitText(const Text& text, TextLength length);

}  // namespace game::server

namespace protocol {
PROTOCOL_CODEC_ELSEWHERE(game::server::Guild)
}  // namespace protocol
