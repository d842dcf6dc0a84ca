#pragma once

#include <string_view>

#include "core/Ref.h"
#include "core/Text.h"

namespace protocol {
struct GuildInfo;
struct GuildInfoChangeRequest;
struct GuildUserInfoListResult;
}  // namespace protocol

// What the answers to the requests in net/api/Guild.cpp change in the GuildManager and in the player's state.
namespace game {

void ApplyGuildInfo(const Ref<protocol::GuildInfo>& guild);  // empty without a guild
void ApplyGuildCreate(const Ref<protocol::GuildInfo>& guild);
void ApplyGuildInfoChange(const protocol::GuildInfoChangeRequest& request);
void ApplyGuildUserInfoList(const Text& guildUID, const protocol::GuildUserInfoListResult& answer);
void ApplyGuildJoin(const Ref<protocol::GuildInfo>& guild);
void ApplyGuildLeave();  // disbanding ends alike
void ApplyGuildUserKick(std::string_view uid);

}  // namespace game
