/*
 * Describes guilds, their members and their message board, with the exchanges that create, find,
 * join, run, leave and disband a guild. GuildInfo holds the guild's state and GuildUserInfo one
 * member's, linked by GuildUID. Joining starts with GuildJoinRequest; where approval is needed,
 * the player shows up in GuildJoinUserListResult and is settled by GuildJoinAcceptRequest. Each
 * result's message id is one above its request's.
 */
#pragma once

#include "protocol/Enum.h"
#include "protocol/Types.h"
#include "protocol/core/Player.h"

namespace protocol {

// Numbering starts at 1, so a JoinType of 0 is none of these and has to be set before a guild is
// created or changed.
#define GUILD_JOIN_TYPE_MEMBERS(MEMBER) \
  MEMBER(Nocondition, 1)                \
  MEMBER(Approve, 2)                    \
  MEMBER(Prevent, 3)
PROTOCOL_ENUM(GuildJoinType, GUILD_JOIN_TYPE_MEMBERS)

#define GUILD_POSITION_MEMBERS(MEMBER) \
  MEMBER(Member, 1)                    \
  MEMBER(Elder, 2)                     \
  MEMBER(Leader, 3)
PROTOCOL_ENUM(GuildPosition, GUILD_POSITION_MEMBERS)

struct GuildInfo {
  // The key that other records and messages use as GuildUID; searches take GuildCSID instead.
  Text UID{};
  Text Name{};
  Text Notice{};
  std::int32_t Level{};
  std::int32_t Exp{};
  std::int32_t EmbelmIndex{};
  // Sent beside MemberUIDs, so a change of membership has to update both.
  std::int32_t MemberCount{};
  std::int32_t TotalContribution{};
  GuildJoinType JoinType{};
  std::int32_t RestrictionAccountLevel{};
  Text GuildCSID{};  // the public id that players search for
  // Wider than the 32-bit Damage of a single hunt play because a sum can outgrow it: three plays
  // of 1,000,000,000 make 3,000,000,000, above the 32-bit limit of 2,147,483,647.
  std::int64_t TotalDamage{};
  DateTime LastCheckTime{};
  List<Text> MemberUIDs{};
  // Disbanding is a mark on the record, so holding a GuildInfo doesn't prove that the guild still
  // exists.
  bool IsDisband{};
};

struct GuildHuntCountInfo {
  std::int32_t HuntID{};
  std::int32_t HuntCount{};
};

struct GuildUserInfo {
  Text UID{};
  Text GuildUID{};
  // Positions rise with rank, from Member at 1 to Leader at 3, so they can be compared by number.
  // The type is qualified because the member has its name.
  protocol::GuildPosition GuildPosition{};
  std::int32_t Contribution{};
  // Kept beside Contribution, so starting a new day can clear this count and leave the total
  // alone.
  std::int32_t DailyContribution{};
  std::int32_t DailyMessageCount{};
  std::int32_t DailyPostCount{};
  List<Ref<GuildHuntCountInfo>> GuildHuntCountInfos{};
  DateTime JoinDateTime{};
  DateTime LastCheckTime{};
};

struct GuildBoardMessageInfo {
  Text UID{};
  Text GuildUID{};
  Text Message{};
  // The record has no posting time, so whether a message is still current is judged by this field.
  DateTime ExpiredTime{};
};

struct GuildUserInfoRequest {
  static constexpr MessageType kMessageType{5001};
  using Result = struct GuildUserInfoResult;
};

struct GuildUserInfoResult {
  static constexpr MessageType kMessageType{5002};
  Ref<protocol::GuildUserInfo> GuildUserInfo{};
};

struct GuildInfoRequest {
  static constexpr MessageType kMessageType{5003};
  using Result = struct GuildInfoResult;
};

struct GuildInfoResult {
  static constexpr MessageType kMessageType{5004};
  Ref<protocol::GuildInfo> GuildInfo{};
};

// Carries the same five settings as GuildInfoChangeRequest, so a new setting belongs in both.
struct GuildCreateRequest {
  static constexpr MessageType kMessageType{5005};
  using Result = struct GuildCreateResult;
  std::int32_t GuildEmblemIndex{};
  Text Name{};
  Text Notice{};
  std::int32_t RestrictionAccountLevel{};
  GuildJoinType JoinType{};
};

struct GuildCreateResult {
  static constexpr MessageType kMessageType{5006};
  // Returns the whole guild, which gives the creator its UID and GuildCSID.
  Ref<protocol::GuildInfo> GuildInfo{};
};

struct GuildRecommendRequest {
  static constexpr MessageType kMessageType{5007};
  using Result = struct GuildRecommendResult;
};

struct GuildRecommendResult {
  static constexpr MessageType kMessageType{5008};
  List<Ref<GuildInfo>> GuildInfoList{};
};

struct GuildUserInfoListRequest {
  static constexpr MessageType kMessageType{5009};
  using Result = struct GuildUserInfoListResult;
  // Names the guild, so the members of a guild other than the player's own can be asked for.
  Text GuildUID{};
};

struct GuildUserInfoListResult {
  static constexpr MessageType kMessageType{5010};
  List<Ref<GuildUserInfo>> GuildUserInfoList{};
  // Supplies the player data for the members, since GuildUserInfo identifies a player by UID only.
  List<Ref<PlayerInfo>> playerInfoList{};
};

struct GuildSearchRequest {
  static constexpr MessageType kMessageType{5011};
  using Result = struct GuildSearchResult;
  // Takes the public id; the UID that GuildJoinRequest needs comes back in the GuildInfo found.
  Text GuildCSID{};
};

struct GuildSearchResult {
  static constexpr MessageType kMessageType{5012};
  List<Ref<GuildInfo>> SearchResultList{};
};

struct GuildJoinRequest {
  static constexpr MessageType kMessageType{5013};
  using Result = struct GuildJoinResult;
  Text GuildUID{};
};

struct GuildJoinResult {
  static constexpr MessageType kMessageType{5014};
  Ref<protocol::GuildInfo> GuildInfo{};  // absent: the request waits for approval
};

// Lists the players who wait for approval; their UIDs are then answered through
// GuildJoinAcceptRequest.
struct GuildJoinUserListRequest {
  static constexpr MessageType kMessageType{5015};
  using Result = struct GuildJoinUserListResult;
};

struct GuildJoinUserListResult {
  static constexpr MessageType kMessageType{5016};
  List<Ref<PlayerInfo>> PlayerList{};
};

struct GuildJoinAcceptRequest {
  static constexpr MessageType kMessageType{5017};
  using Result = struct GuildJoinAcceptResult;
  List<Text> UserUIDList{};
  // One verdict for all of UserUIDList, so mixed decisions take two requests.
  bool IsAccept{};
};

struct GuildJoinAcceptResult {
  static constexpr MessageType kMessageType{5018};
  // Lets a batch succeed in part: with three UIDs sent and one listed here, the other two went
  // through.
  List<Text> FailedList{};
};

// All settings, the unchanged ones too.
struct GuildInfoChangeRequest {
  static constexpr MessageType kMessageType{5019};
  using Result = struct GuildInfoChangeResult;
  // Nothing marks a field as unchanged, so fill the request from the current GuildInfo first; an
  // index left at 0 is sent as 0, not as "keep".
  std::int32_t GuildEmblemIndex{};
  Text Name{};
  Text Notice{};
  std::int32_t RestrictionAccountLevel{};
  GuildJoinType JoinType{};
};

struct GuildInfoChangeResult {
  static constexpr MessageType kMessageType{5020};
};

struct GuildLeaveRequest {
  static constexpr MessageType kMessageType{5021};
  using Result = struct GuildLeaveResult;
};

struct GuildLeaveResult {
  static constexpr MessageType kMessageType{5022};
};

struct GuildLeaderDelegateRequest {
  static constexpr MessageType kMessageType{5023};
  using Result = struct GuildLeaderDelegateResult;
  Text UserUID{};
};

struct GuildLeaderDelegateResult {
  static constexpr MessageType kMessageType{5024};
};

struct GuildElderAppointRequest {
  static constexpr MessageType kMessageType{5025};
  using Result = struct GuildElderAppointResult;
  Text UserUID{};
  // Serves both directions: true appoints, and false, the default, takes the position away.
  bool isAppoint{};
};

struct GuildElderAppointResult {
  static constexpr MessageType kMessageType{5026};
};

struct GuildUserKickRequest {
  static constexpr MessageType kMessageType{5027};
  using Result = struct GuildUserKickResult;
  Text UserUID{};
};

struct GuildUserKickResult {
  static constexpr MessageType kMessageType{5028};
};

// Posts and board messages are separate requests with the same single field, and GuildUserInfo has
// a daily counter for each.
struct GuildSendPostRequest {
  static constexpr MessageType kMessageType{5029};
  using Result = struct GuildSendPostResult;
  Text Message{};
};

struct GuildSendPostResult {
  static constexpr MessageType kMessageType{5030};
};

// Ids jump from 5030 to 5100 here; the hunt messages in GuildHunt.h take 5031 to 5046, so new
// guild messages can't simply continue from 5030.
struct GuildMessageBoardListRequest {
  static constexpr MessageType kMessageType{5100};
  using Result = struct GuildMessageBoardListResult;
};

struct GuildMessageBoardListResult {
  static constexpr MessageType kMessageType{5101};
  List<Ref<GuildBoardMessageInfo>> GuildBoardMessageInfoList{};
};

// Sends the text only; the ExpiredTime seen in GuildBoardMessageInfo isn't the sender's to choose.
struct GuildAddMessageRequest {
  static constexpr MessageType kMessageType{5200};
  using Result = struct GuildAddMessageResult;
  Text Message{};
};

struct GuildAddMessageResult {
  static constexpr MessageType kMessageType{5201};
};

struct GuildDisbandRequest {
  static constexpr MessageType kMessageType{5300};
  using Result = struct GuildDisbandResult;
};

struct GuildDisbandResult {
  static constexpr MessageType kMessageType{5301};
};

}  // namespace protocol
