#pragma once

#include "protocol/Enum.h"
#include "protocol/Types.h"
#include "protocol/core/MessageType.h"
#include "protocol/core/Player.h"

namespace protocol {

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
  Text UID{};
  Text Name{};
  Text Notice{};
  std::int32_t Level{};
  std::int32_t Exp{};
  std::int32_t EmbelmIndex{};
  std::int32_t MemberCount{};
  std::int32_t TotalContribution{};
  GuildJoinType JoinType{};
  std::int32_t RestrictionAccountLevel{};
  Text GuildCSID{};  // the public id that players search for
  std::int64_t TotalDamage{};
  DateTime LastCheckTime{};
  List<Text> MemberUIDs{};
  bool IsDisband{};
};

struct GuildHuntCountInfo {
  std::int32_t HuntID{};
  std::int32_t HuntCount{};
};

struct GuildUserInfo {
  Text UID{};
  Text GuildUID{};
  protocol::GuildPosition GuildPosition{};
  std::int32_t Contribution{};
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
  DateTime ExpiredTime{};
};

struct GuildUserInfoRequest {
  static constexpr auto kMessageType = MessageType::kGuildUserInfoRequest;
  using Result = struct GuildUserInfoResult;
};

struct GuildUserInfoResult {
  static constexpr auto kMessageType = MessageType::kGuildUserInfoResult;
  Ref<protocol::GuildUserInfo> GuildUserInfo{};
};

struct GuildInfoRequest {
  static constexpr auto kMessageType = MessageType::kGuildInfoRequest;
  using Result = struct GuildInfoResult;
};

struct GuildInfoResult {
  static constexpr auto kMessageType = MessageType::kGuildInfoResult;
  Ref<protocol::GuildInfo> GuildInfo{};
};

struct GuildCreateRequest {
  static constexpr auto kMessageType = MessageType::kGuildCreateRequest;
  using Result = struct GuildCreateResult;
  std::int32_t GuildEmblemIndex{};
  Text Name{};
  Text Notice{};
  std::int32_t RestrictionAccountLevel{};
  GuildJoinType JoinType{};
};

struct GuildCreateResult {
  static constexpr auto kMessageType = MessageType::kGuildCreateResult;
  Ref<protocol::GuildInfo> GuildInfo{};
};

struct GuildRecommendRequest {
  static constexpr auto kMessageType = MessageType::kGuildRecommendRequest;
  using Result = struct GuildRecommendResult;
};

struct GuildRecommendResult {
  static constexpr auto kMessageType = MessageType::kGuildRecommendResult;
  List<Ref<GuildInfo>> GuildInfoList{};
};

struct GuildUserInfoListRequest {
  static constexpr auto kMessageType = MessageType::kGuildUserInfoListRequest;
  using Result = struct GuildUserInfoListResult;
  Text GuildUID{};
};

struct GuildUserInfoListResult {
  static constexpr auto kMessageType = MessageType::kGuildUserInfoListResult;
  List<Ref<GuildUserInfo>> GuildUserInfoList{};
  List<Ref<PlayerInfo>> playerInfoList{};
};

struct GuildSearchRequest {
  static constexpr auto kMessageType = MessageType::kGuildSearchRequest;
  using Result = struct GuildSearchResult;
  Text GuildCSID{};
};

struct GuildSearchResult {
  static constexpr auto kMessageType = MessageType::kGuildSearchResult;
  List<Ref<GuildInfo>> SearchResultList{};
};

struct GuildJoinRequest {
  static constexpr auto kMessageType = MessageType::kGuildJoinRequest;
  using Result = struct GuildJoinResult;
  Text GuildUID{};
};

struct GuildJoinResult {
  static constexpr auto kMessageType = MessageType::kGuildJoinResult;
  Ref<protocol::GuildInfo> GuildInfo{};  // absent: the request waits for approval
};

struct GuildJoinUserListRequest {
  static constexpr auto kMessageType = MessageType::kGuildJoinUserListRequest;
  using Result = struct GuildJoinUserListResult;
};

struct GuildJoinUserListResult {
  static constexpr auto kMessageType = MessageType::kGuildJoinUserListResult;
  List<Ref<PlayerInfo>> PlayerList{};
};

struct GuildJoinAcceptRequest {
  static constexpr auto kMessageType = MessageType::kGuildJoinAcceptRequest;
  using Result = struct GuildJoinAcceptResult;
  List<Text> UserUIDList{};
  bool IsAccept{};
};

struct GuildJoinAcceptResult {
  static constexpr auto kMessageType = MessageType::kGuildJoinAcceptResult;
  List<Text> FailedList{};
};

// All settings, the unchanged ones too.
struct GuildInfoChangeRequest {
  static constexpr auto kMessageType = MessageType::kGuildInfoChangeRequest;
  using Result = struct GuildInfoChangeResult;
  std::int32_t GuildEmblemIndex{};
  Text Name{};
  Text Notice{};
  std::int32_t RestrictionAccountLevel{};
  GuildJoinType JoinType{};
};

struct GuildInfoChangeResult {
  static constexpr auto kMessageType = MessageType::kGuildInfoChangeResult;
};

struct GuildLeaveRequest {
  static constexpr auto kMessageType = MessageType::kGuildLeaveRequest;
  using Result = struct GuildLeaveResult;
};

struct GuildLeaveResult {
  static constexpr auto kMessageType = MessageType::kGuildLeaveResult;
};

struct GuildLeaderDelegateRequest {
  static constexpr auto kMessageType = MessageType::kGuildLeaderDelegateRequest;
  using Result = struct GuildLeaderDelegateResult;
  Text UserUID{};
};

struct GuildLeaderDelegateResult {
  static constexpr auto kMessageType = MessageType::kGuildLeaderDelegateResult;
};

struct GuildElderAppointRequest {
  static constexpr auto kMessageType = MessageType::kGuildElderAppointRequest;
  using Result = struct GuildElderAppointResult;
  Text UserUID{};
  bool isAppoint{};
};

struct GuildElderAppointResult {
  static constexpr auto kMessageType = MessageType::kGuildElderAppointResult;
};

struct GuildUserKickRequest {
  static constexpr auto kMessageType = MessageType::kGuildUserKickRequest;
  using Result = struct GuildUserKickResult;
  Text UserUID{};
};

struct GuildUserKickResult {
  static constexpr auto kMessageType = MessageType::kGuildUserKickResult;
};

struct GuildSendPostRequest {
  static constexpr auto kMessageType = MessageType::kGuildSendPostRequest;
  using Result = struct GuildSendPostResult;
  Text Message{};
};

struct GuildSendPostResult {
  static constexpr auto kMessageType = MessageType::kGuildSendPostResult;
};

struct GuildMessageBoardListRequest {
  static constexpr auto kMessageType = MessageType::kGuildMessageBoardListRequest;
  using Result = struct GuildMessageBoardListResult;
};

struct GuildMessageBoardListResult {
  static constexpr auto kMessageType = MessageType::kGuildMessageBoardListResult;
  List<Ref<GuildBoardMessageInfo>> GuildBoardMessageInfoList{};
};

struct GuildAddMessageRequest {
  static constexpr auto kMessageType = MessageType::kGuildAddMessageRequest;
  using Result = struct GuildAddMessageResult;
  Text Message{};
};

struct GuildAddMessageResult {
  static constexpr auto kMessageType = MessageType::kGuildAddMessageResult;
};

struct GuildDisbandRequest {
  static constexpr auto kMessageType = MessageType::kGuildDisbandRequest;
  using Result = struct GuildDisbandResult;
};

struct GuildDisbandResult {
  static constexpr auto kMessageType = MessageType::kGuildDisbandResult;
};

}  // namespace protocol
