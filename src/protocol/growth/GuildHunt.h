#pragma once

#include <utility>

#include "core/OrderedMap.h"
#include "protocol/Types.h"
#include "protocol/battle/Deck.h"
#include "protocol/battle/PlayLog.h"
#include "protocol/core/MessageType.h"
#include "protocol/core/Player.h"
#include "protocol/core/Records.h"
#include "protocol/growth/Guild.h"

namespace protocol {

struct GuildHuntPlayInfo {
  Text UID{};
  Text GuildUID{};
  Text PlayUID{};
  std::int32_t Damage{};
  DateTime PlayTime{};
};

struct GuildHuntInfo {
  std::int32_t HuntID{};
  std::int32_t SeasonID{};
  DateTime ExpiredTime{};
};

struct GuildHuntListRequest {
  static constexpr auto kMessageType = MessageType::kGuildHuntListRequest;
  using Result = struct GuildHuntListResult;
  Text GuildUID{};
  std::int32_t GuildHuntID{};
  std::int32_t SeasonID{};
};

struct GuildHuntListResult {
  static constexpr auto kMessageType = MessageType::kGuildHuntListResult;
  List<Ref<GuildHuntPlayInfo>> HuntList{};
};

struct GuildHuntStartRequest {
  static constexpr auto kMessageType = MessageType::kGuildHuntStartRequest;
  using Result = struct GuildHuntStartResult;
  std::int32_t GuildHuntID{};
  List<Ref<DeckGameCharacterInfo>> Deck{};
};

struct GuildHuntStartResult {
  static constexpr auto kMessageType = MessageType::kGuildHuntStartResult;
  Ref<PlayLogInfo> PlayLog{};
};

struct GuildHuntFinishRequest {
  static constexpr auto kMessageType = MessageType::kGuildHuntFinishRequest;
  using Result = struct GuildHuntFinishResult;
  Ref<PlayLogInfo> PlayLog{};
};

struct GuildHuntFinishResult {
  static constexpr auto kMessageType = MessageType::kGuildHuntFinishResult;
  Ref<RewardResultInfo> RewardResult{};
  std::int32_t Damage{};
};

struct GuildHuntRankingRequest {
  static constexpr auto kMessageType = MessageType::kGuildHuntRankingRequest;
  using Result = struct GuildHuntRankingResult;
  Text guildUID{};
};

struct GuildHuntRankingResult {
  static constexpr auto kMessageType = MessageType::kGuildHuntRankingResult;
  List<Ref<GuildInfo>> GuildInfoList{};
  std::int64_t MyGuildTotalDamage{};
  std::int32_t MyGuildRank{};
};

struct GuildHuntUserRankingRequest {
  static constexpr auto kMessageType = MessageType::kGuildHuntUserRankingRequest;
  using Result = struct GuildHuntUserRankingResult;
  Text guildUID{};
};

struct GuildHuntUserRankingResult {
  static constexpr auto kMessageType = MessageType::kGuildHuntUserRankingResult;
  List<Ref<GuildHuntPlayInfo>> GuildHuntInfoList{};
};

struct GuildHuntBestUserRequest {
  static constexpr auto kMessageType = MessageType::kGuildHuntBestUserRequest;
  using Result = struct GuildHuntBestUserResult;
  Text GuildUID{};
  std::int32_t GuildHuntID{};
  std::int32_t seasonID{};
};

struct GuildHuntBestUserResult {
  static constexpr auto kMessageType = MessageType::kGuildHuntBestUserResult;
  Ref<GuildHuntPlayInfo> GuildHuntInfo{};
  Ref<protocol::PlayerInfo> PlayerInfo{};
};

struct GuildHuntPlayLogRequest {
  static constexpr auto kMessageType = MessageType::kGuildHuntPlayLogRequest;
  using Result = struct GuildHuntPlayLogResult;
  std::int32_t GuildHuntID{};
  std::int32_t Season{};
  Text PlayUID{};
};

struct GuildHuntPlayLogResult {
  static constexpr auto kMessageType = MessageType::kGuildHuntPlayLogResult;
  Ref<PlayLogInfo> PlayLog{};
};

struct GuildHuntInfoRequest {
  static constexpr auto kMessageType = MessageType::kGuildHuntInfoRequest;
  using Result = struct GuildHuntInfoResult;
};

struct GuildHuntInfoResult {
  static constexpr auto kMessageType = MessageType::kGuildHuntInfoResult;
  List<Ref<GuildHuntInfo>> GuildHuntInfos{};
  game::OrderedMap<std::int32_t, List<Ref<GuildHuntPlayInfo>>> MyGuildHuntInfoDict{};
};

// One entry of MyGuildHuntInfoDict, when it is encoded alone.
using GuildHuntInfoDictEntry = std::pair<std::int32_t, List<Ref<GuildHuntPlayInfo>>>;

}  // namespace protocol
