/*
 * Runs guild hunts: starting and finishing a play, listing plays, and ranking guilds and members.
 * GuildHuntStartResult hands out a PlayLogInfo, GuildHuntFinishRequest sends one back, and its
 * result gives the damage and the reward. Plays are listed as GuildHuntPlayInfo records, whose
 * PlayUID lets GuildHuntPlayLogRequest fetch the log of one of them.
 */
#pragma once

#include <utility>

#include "core/OrderedMap.h"
#include "protocol/Types.h"
#include "protocol/battle/Deck.h"
#include "protocol/battle/PlayLog.h"
#include "protocol/core/Player.h"
#include "protocol/core/Records.h"
#include "protocol/growth/Guild.h"

namespace protocol {

struct GuildHuntPlayInfo {
  Text UID{};
  Text GuildUID{};
  // Tells apart several plays by the same player, which UID alone can't do.
  Text PlayUID{};
  std::int32_t Damage{};
  DateTime PlayTime{};
};

// HuntID and SeasonID go together: the same hunt can return in another season, so HuntID alone
// doesn't name one run.
struct GuildHuntInfo {
  std::int32_t HuntID{};
  std::int32_t SeasonID{};
  DateTime ExpiredTime{};
};

struct GuildHuntListRequest {
  static constexpr MessageType kMessageType{5031};
  using Result = struct GuildHuntListResult;
  Text GuildUID{};
  std::int32_t GuildHuntID{};
  std::int32_t SeasonID{};
};

struct GuildHuntListResult {
  static constexpr MessageType kMessageType{5032};
  List<Ref<GuildHuntPlayInfo>> HuntList{};
};

struct GuildHuntStartRequest {
  static constexpr MessageType kMessageType{5033};
  using Result = struct GuildHuntStartResult;
  std::int32_t GuildHuntID{};
  // The deck is sent once, at the start; GuildHuntFinishRequest has no field for it beside the
  // log.
  List<Ref<DeckGameCharacterInfo>> Deck{};
};

struct GuildHuntStartResult {
  static constexpr MessageType kMessageType{5034};
  Ref<PlayLogInfo> PlayLog{};
};

struct GuildHuntFinishRequest {
  static constexpr MessageType kMessageType{5035};
  using Result = struct GuildHuntFinishResult;
  Ref<PlayLogInfo> PlayLog{};
};

struct GuildHuntFinishResult {
  static constexpr MessageType kMessageType{5036};
  Ref<RewardResultInfo> RewardResult{};
  // Reported by the answer, since the finish request has no damage field of its own beside the
  // log.
  std::int32_t Damage{};
};

struct GuildHuntRankingRequest {
  static constexpr MessageType kMessageType{5037};
  using Result = struct GuildHuntRankingResult;
  Text guildUID{};
};

struct GuildHuntRankingResult {
  static constexpr MessageType kMessageType{5038};
  List<Ref<GuildInfo>> GuildInfoList{};
  // Sent apart from GuildInfoList, so the player's guild can show its total and rank even when the
  // list doesn't include it. It is 64 bits wide to match GuildInfo's TotalDamage.
  std::int64_t MyGuildTotalDamage{};
  std::int32_t MyGuildRank{};
};

struct GuildHuntUserRankingRequest {
  static constexpr MessageType kMessageType{5039};
  using Result = struct GuildHuntUserRankingResult;
  Text guildUID{};
};

struct GuildHuntUserRankingResult {
  static constexpr MessageType kMessageType{5040};
  List<Ref<GuildHuntPlayInfo>> GuildHuntInfoList{};
};

struct GuildHuntBestUserRequest {
  static constexpr MessageType kMessageType{5041};
  using Result = struct GuildHuntBestUserResult;
  Text GuildUID{};
  std::int32_t GuildHuntID{};
  std::int32_t seasonID{};
};

// Joins two halves: the play itself and the player who made it, as GuildHuntPlayInfo has no player
// data beyond the UID.
struct GuildHuntBestUserResult {
  static constexpr MessageType kMessageType{5042};
  Ref<GuildHuntPlayInfo> GuildHuntInfo{};
  Ref<protocol::PlayerInfo> PlayerInfo{};
};

// Needs the hunt and season as well as the PlayUID; all three come from the records received
// earlier.
struct GuildHuntPlayLogRequest {
  static constexpr MessageType kMessageType{5043};
  using Result = struct GuildHuntPlayLogResult;
  std::int32_t GuildHuntID{};
  std::int32_t Season{};
  Text PlayUID{};
};

struct GuildHuntPlayLogResult {
  static constexpr MessageType kMessageType{5044};
  Ref<PlayLogInfo> PlayLog{};
};

struct GuildHuntInfoRequest {
  static constexpr MessageType kMessageType{5045};
  using Result = struct GuildHuntInfoResult;
};

struct GuildHuntInfoResult {
  static constexpr MessageType kMessageType{5046};
  List<Ref<GuildHuntInfo>> GuildHuntInfos{};
  // Each key holds a whole list, so several plays can stand under one key. GuildHuntInfoDictEntry
  // repeats the key and value types and has to change with them.
  game::OrderedMap<std::int32_t, List<Ref<GuildHuntPlayInfo>>> MyGuildHuntInfoDict{};
};

// One entry of MyGuildHuntInfoDict, when it is encoded alone.
using GuildHuntInfoDictEntry = std::pair<std::int32_t, List<Ref<GuildHuntPlayInfo>>>;

}  // namespace protocol
