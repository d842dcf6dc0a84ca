/*
 * Wire records for rankings, in two groups: the first players to achieve something, with a reward
 * to collect for it, and the ordinary list of ranks and scores. Each request names its reply
 * through Result. Entries identify players by UID, while the PlayerInfo records travel in a list
 * beside them.
 */
#pragma once

#include "protocol/Enum.h"
#include "protocol/Types.h"
#include "protocol/core/Player.h"
#include "protocol/core/Records.h"

namespace protocol {

// The numbers do not follow the order of the lines, so a new member needs an explicit free number.
// A name with a leading t is 10 below its counterpart: InfiniteVoziv is 32, tInfiniteVoziv 22.
#define RANKING_TYPE_MEMBERS(MEMBER) \
  MEMBER(None, 0)                    \
  MEMBER(Chapter, 10)                \
  MEMBER(InfiniteNormal, 30)         \
  MEMBER(InfiniteHalvenor, 31)       \
  MEMBER(InfiniteVoziv, 32)          \
  MEMBER(InfiniteDaruzed, 33)        \
  MEMBER(InfiniteOutlaw, 34)         \
  MEMBER(tInfiniteNormal, 20)        \
  MEMBER(tInfiniteHalvenor, 21)      \
  MEMBER(tInfiniteVoziv, 22)         \
  MEMBER(tInfiniteDaruzed, 23)       \
  MEMBER(tInfiniteOutlaw, 24)
PROTOCOL_ENUM(RankingType, RANKING_TYPE_MEMBERS)

struct RankingInfo {
  // The type is written with its namespace because the member has the same name and would
  // otherwise hide it inside the struct.
  protocol::RankingType RankingType{};
  std::int32_t Rank{};  // from 1
  Text UID{};
  std::int32_t Score{};
};

struct RankingFirstAchieveInfo {
  protocol::RankingType RankingType{};
  std::int32_t RankingIndex{};
  Text UID{};
  DateTime ClearTime{};
};

struct RankingFirstAchieveListReqeust {
  static constexpr MessageType kMessageType{2201};
  using Result = struct RankingFirstAchieveListResult;
};

struct RankingFirstAchieveListResult {
  static constexpr MessageType kMessageType{2202};
  List<Ref<RankingFirstAchieveInfo>> AchieveList{};
  List<Ref<PlayerInfo>> PlayerList{};
};

struct RankingRewardRequest {
  static constexpr MessageType kMessageType{2203};
  using Result = struct RankingRewardResult;
  protocol::RankingType RankingType{};
  std::int32_t RankingIndex{};  // 0: everything due
};

struct RankingRewardResult {
  static constexpr MessageType kMessageType{2204};
  Ref<RewardResultInfo> RewardResult{};
};

struct RankingListReqeust {
  static constexpr MessageType kMessageType{2205};
  using Result = struct RankingListResult;
  protocol::RankingType RankingType{};
};

struct RankingListResult {
  static constexpr MessageType kMessageType{2206};
  List<Ref<RankingInfo>> RankingList{};
  List<Ref<PlayerInfo>> PlayerList{};
};

}  // namespace protocol
