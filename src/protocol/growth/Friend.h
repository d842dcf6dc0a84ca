#pragma once

#include "protocol/Types.h"
#include "protocol/core/MessageType.h"
#include "protocol/core/Player.h"
#include "protocol/core/Records.h"

namespace protocol {

// One direction of a friendship; each friendship has two.
struct FriendRelationshipInfo {
  Text Owner{};
  Text FriendUID{};
  DateTime LastLifeSend{};
  bool ReceiveLife{};  // the friend has collected the life last sent
};

struct FriendRequestInfo {
  Text Owner{};
  Text FriendUID{};
  DateTime ExpiredTime{};
};

struct LifeSendFriendInfo {
  Text UID{};
  std::int32_t SendCount{};
};

struct LifeSendInfo {
  std::int32_t SendCount{};
  DateTime LastSendTime{};  // start of the day that is counted
  List<Ref<LifeSendFriendInfo>> LifeSendFriendInfos{};
};

struct FriendSearchReqeust {
  static constexpr auto kMessageType = MessageType::kFriendSearchReqeust;
  using Result = struct FriendSearchResult;
  Text CSID{};
};

struct FriendSearchResult {
  static constexpr auto kMessageType = MessageType::kFriendSearchResult;
  List<Ref<PlayerInfo>> SearchResultList{};
};

struct FriendAddRequest {
  static constexpr auto kMessageType = MessageType::kFriendAddRequest;
  using Result = struct FriendAddResult;
  Text FriendUID{};
};

struct FriendAddResult {
  static constexpr auto kMessageType = MessageType::kFriendAddResult;
};

struct FriendAcceptRequest {
  static constexpr auto kMessageType = MessageType::kFriendAcceptRequest;
  using Result = struct FriendAcceptResult;
  List<Text> FriendUIDList{};
  bool IsAccept{};
};

struct FriendAcceptResult {
  static constexpr auto kMessageType = MessageType::kFriendAcceptResult;
  List<Text> FailedList{};
};

struct FriendListRequest {
  static constexpr auto kMessageType = MessageType::kFriendListRequest;
  using Result = struct FriendListResult;
};

struct FriendListResult {
  static constexpr auto kMessageType = MessageType::kFriendListResult;
  List<Ref<PlayerInfo>> FriendList{};
  List<Ref<FriendRelationshipInfo>> RelationshipList{};
};

struct FriendAddRequestListRequest {
  static constexpr auto kMessageType = MessageType::kFriendAddRequestListRequest;
  using Result = struct FriendAddRequestListResult;
  bool IsMy{};  // those that the player sent, not those received
};

struct FriendAddRequestListResult {
  static constexpr auto kMessageType = MessageType::kFriendAddRequestListResult;
  List<Ref<FriendRequestInfo>> requestList{};
  List<Ref<PlayerInfo>> FriendInfoList{};
};

struct FriendRemoveRequest {
  static constexpr auto kMessageType = MessageType::kFriendRemoveRequest;
  using Result = struct FriendRemoveResult;
  Text FriendUID{};
};

struct FriendRemoveResult {
  static constexpr auto kMessageType = MessageType::kFriendRemoveResult;
};

struct FriendRecommendRequest {
  static constexpr auto kMessageType = MessageType::kFriendRecommendRequest;
  using Result = struct FriendRecommendResult;
};

struct FriendRecommendResult {
  static constexpr auto kMessageType = MessageType::kFriendRecommendResult;
  List<Ref<PlayerInfo>> RecommendList{};
};

struct FriendSendLifeRequest {
  static constexpr auto kMessageType = MessageType::kFriendSendLifeRequest;
  using Result = struct FriendSendLifeResult;
  List<Text> FriendUIDList{};
};

struct FriendSendLifeResult {
  static constexpr auto kMessageType = MessageType::kFriendSendLifeResult;
};

struct FriendReceiveLifeRequest {
  static constexpr auto kMessageType = MessageType::kFriendReceiveLifeRequest;
  using Result = struct FriendReceiveLifeResult;
  List<Text> FriendUIDList{};
};

struct FriendReceiveLifeResult {
  static constexpr auto kMessageType = MessageType::kFriendReceiveLifeResult;
  Ref<RewardResultInfo> RewardResult{};
};

}  // namespace protocol
