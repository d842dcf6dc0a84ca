/*
 * Describes what client and server exchange about the arena: standing, opponents, battles, tickets
 * and rankings. ArenaInfoResult brings the standing, with the candidates and the past battles
 * inside each ArenaInfo. A UID from either goes into ArenaStartReqeust; the logs that come back
 * are completed and returned with ArenaFinishRequest, whose result holds the reward and the score
 * changes. A request has an odd number, and its result the next one.
 */
#pragma once

#include "protocol/Enum.h"
#include "protocol/Types.h"
#include "protocol/battle/Deck.h"
#include "protocol/battle/PlayLog.h"
#include "protocol/core/Player.h"
#include "protocol/core/Records.h"
#include "protocol/growth/AD.h"

namespace protocol {

#define ARENA_START_TYPE_MEMBERS(MEMBER) \
  MEMBER(kInvalid, 0)                    \
  MEMBER(kMatching, 1)                   \
  MEMBER(kRevenge, 2)
// kInvalid is 0, the value of an untouched field. Writer leaves such a field out and raises no
// error, so a start type that was never set arrives as kInvalid.
PROTOCOL_ENUM(ArenaStartType, ARENA_START_TYPE_MEMBERS)

#define ARENA_PRICE_TYPE_MEMBERS(MEMBER) \
  MEMBER(kInvalid, 0)                    \
  MEMBER(KFree, 1)                       \
  MEMBER(kTicket, 2)
PROTOCOL_ENUM(ArenaPriceType, ARENA_PRICE_TYPE_MEMBERS)

struct ArenaScoreInfo {
  std::int32_t Score{};
  DateTime LastCheck{};
};

// Player and Enemy keep their roles whoever reads the log: for the defender, a true IsPlayerWin is
// a defeat. A negative score change is widened to 64 bits with its sign and so takes ten bytes.
struct ArenaLogInfo {
  Text PlayUID{};
  std::int32_t ScoreChanged{};
  Text PlayerUID{};  // the attacker
  Text EnemyUID{};   // the defender
  DateTime PlayTime{};
  bool IsPlayerWin{};  // the attacker won
  bool IsRevenged{};
  Text PlayerProfile{};
  Text EnemyProfile{};
  Text PlayerNickname{};
  Text EnemyNickname{};
  List<Text> PlayUIDList{};
  std::int32_t WinScoreChanged{};
  std::int32_t DefeatScoreChanged{};
};

struct ArenaRankingInfo {
  std::int32_t Score{};
  DateTime LastCheck{};
  std::int32_t Rank{};
  Text UID{};
  std::int32_t ArenaID{};
};

// Travels inside ArenaInfo as well as in ArenaMatchingResult, so a change here alters both.
struct ArenaMatchingInfo {
  Text UID{};
  std::int32_t Score{};
  Ref<PlayLogUserInfo> PlayUserInfo{};  // the defence that the client fights
};

// Its dates are written even when they were never set. MatchingList is field 16, whose header is
// 16 << 3 | 2 = 130 and takes two bytes, while the headers of fields 1 to 15 take one.
struct ArenaInfo {
  Text UID{};
  std::int32_t ArenaID{};
  List<Ref<ArenaScoreInfo>> ArenaScoreInfoList{};
  std::int32_t Season{};
  std::int32_t GroupNumber{};
  std::int32_t GroupIndex{};
  bool SeasonRewardReceived{};
  DateTime DailyRewardLastReceived{};
  DateTime ExpireTime{};
  DateTime LastCheckTime{};
  List<Ref<ArenaLogInfo>> ArenaLogList{};
  std::int32_t FreeTicketCount{};
  std::int32_t MatchingResetCount{};
  std::int32_t Score{};
  DateTime ScoreLastChangedTime{};
  List<Ref<ArenaMatchingInfo>> MatchingList{};
  DateTime MatchingLastCheck{};
};

// Has no fields, so its body is zero bytes long; the static number takes up no place. Result
// declares the struct defined next, so the two names must stay equal: a different one would still
// compile here, but as a new, incomplete type.
struct ArenaInfoRequest {
  // Types.h declares MessageType without its names, so the number itself stands in the braces and
  // this header need not include core/MessageType.h.
  static constexpr MessageType kMessageType{4001};
  using Result = struct ArenaInfoResult;
};

struct ArenaInfoResult {
  static constexpr MessageType kMessageType{4002};
  List<Ref<ArenaInfo>> ArenaList{};
  List<Ref<ArenaRankingInfo>> RankingList{};
  List<Ref<DeckInfo>> ArenaDeckList{};
};

struct ArenaMatchingRequest {
  static constexpr MessageType kMessageType{4003};
  using Result = struct ArenaMatchingResult;
  std::int32_t ArenaID{};
  bool IsRefresh{};
};

// The lists are two separate fields, and nothing on the wire ties a place in one to the same place
// in the other.
struct ArenaMatchingResult {
  static constexpr MessageType kMessageType{4004};
  List<Ref<ArenaMatchingInfo>> MatchingList{};
  List<Ref<PlayerInfo>> PlayerInfoList{};
};

// MatchingUID has two meanings, which go with kMatching and kRevenge, so it must be set together
// with StartType. DeckInfos can hold several parties: DeckType has three for an attack in the
// global arena, 100 to 102.
struct ArenaStartReqeust {
  static constexpr MessageType kMessageType{4005};
  using Result = struct ArenaStartResult;
  std::int32_t ArenaID{};
  Text MatchingUID{};  // UID of the candidate, or PlayUID of the battle to avenge
  List<Ref<DeckInfo>> DeckInfos{};
  ArenaStartType StartType{};
  ArenaPriceType PriceType{};
};

// With more than one log, TypeID in each tells its party or round, counted from 0.
struct ArenaStartResult {
  static constexpr MessageType kMessageType{4006};
  List<Ref<PlayLogInfo>> PlayLogs{};
};

struct ArenaPlayLogRequest {
  static constexpr MessageType kMessageType{4007};
  using Result = struct ArenaPlayLogResult;
  std::int32_t ArenaID{};
  std::int32_t Season{};
  std::int32_t Group{};
  List<Text> PlayUIDs{};
};

struct ArenaPlayLogResult {
  static constexpr MessageType kMessageType{4008};
  List<Ref<PlayLogInfo>> PlayLogs{};
};

struct ArenaTicketBuyRequest {
  static constexpr MessageType kMessageType{4009};
  using Result = struct ArenaTicketBuyResult;
  std::int32_t ArenaID{};
};

struct ArenaTicketBuyResult {
  static constexpr MessageType kMessageType{4010};
  Ref<RewardResultInfo> RewardResult{};
};

struct ArenaRankingRequest {
  static constexpr MessageType kMessageType{4011};
  using Result = struct ArenaRankingResult;
  std::int32_t ArenaID{};
};

struct ArenaRankingResult {
  static constexpr MessageType kMessageType{4012};
  List<Ref<ArenaRankingInfo>> RankingList{};
  List<Ref<PlayerInfo>> PlayerInfoList{};
};

// Repeats MatchingUID, StartType and PriceType from the start request, but not the ArenaID.
struct ArenaFinishRequest {
  static constexpr MessageType kMessageType{4013};
  using Result = struct ArenaFinishResult;
  List<Ref<PlayLogInfo>> PlayLogs{};
  Text MatchingUID{};
  ArenaStartType StartType{};
  ArenaPriceType PriceType{};
};

// A missing RewardResult is left out, while a present one with nothing in it still travels as a
// record of length 0, so the two can be told apart.
struct ArenaFinishResult {
  static constexpr MessageType kMessageType{4014};
  Ref<RewardResultInfo> RewardResult{};
  std::int32_t ScoreChanged{};
  std::int32_t Ranking{};
  std::int32_t TargetScore{};
  std::int32_t TargetScoreChanged{};
};

struct ArenaGlobalWinnerRequest {
  static constexpr MessageType kMessageType{4015};
  using Result = struct ArenaGlobalWinnerResult;
};

struct ArenaGlobalWinnerResult {
  static constexpr MessageType kMessageType{4016};
  List<Ref<PlayerInfo>> PlayerInfoList{};
};

struct ArenaFreeTicketByADRequest {
  static constexpr MessageType kMessageType{4017};
  using Result = struct ArenaFreeTicketByADResult;
  std::int32_t ArenaID{};
  // The type needs its namespace in front, because the field of the same name hides it inside the
  // struct.
  protocol::ADType ADType{};
};

// Carries nothing but its number; no ticket count comes back with it.
struct ArenaFreeTicketByADResult {
  static constexpr MessageType kMessageType{4018};
};

}  // namespace protocol
