#pragma once

#include "protocol/Enum.h"
#include "protocol/Types.h"
#include "protocol/core/MessageType.h"
#include "protocol/core/Records.h"

namespace protocol {

#define POST_TYPE_MEMBERS(MEMBER) \
  MEMBER(kInvalid, 0)             \
  MEMBER(kFriend, 1)              \
  MEMBER(kGift, 2)
PROTOCOL_ENUM(PostType, POST_TYPE_MEMBERS)

struct PostInfo {
  Text UID{};
  Ref<StringInfo> Title{};
  Ref<StringInfo> Description{};
  Ref<StringInfo> Sender{};
  Text Owner{};
  DateTime ExpiredTime{};
  List<Ref<RewardInfo>> RewardList{};
  protocol::PostType PostType{};
  Ref<StringInfo> Notice{};
  DateTime SendTime{};
  bool IsReceived{};
};

struct PostDataRequestMessage {
  static constexpr auto kMessageType = MessageType::kPostDataRequest;
  using Result = struct PostDataResultMessage;
};

struct PostDataResultMessage {
  static constexpr auto kMessageType = MessageType::kPostDataResult;
  List<Ref<PostInfo>> PostList{};
};

struct PostReceiveRequestMessage {
  static constexpr auto kMessageType = MessageType::kPostReceiveRequest;
  using Result = struct PostReceiveResultMessage;
  List<Text> PostList{};
};

struct PostReceiveResultMessage {
  static constexpr auto kMessageType = MessageType::kPostReceiveResult;
  Ref<RewardResultInfo> RewardResult{};
};

struct PostRemoveRequestMessage {
  static constexpr auto kMessageType = MessageType::kPostRemoveRequest;
  using Result = struct PostRemoveResultMessage;
  List<Text> PostList{};
};

struct PostRemoveResultMessage {
  static constexpr auto kMessageType = MessageType::kPostRemoveResult;
};

}  // namespace protocol
