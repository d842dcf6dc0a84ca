/*
 * Mailbox messages: fetch the posts, receive their rewards, or remove them. PostDataResultMessage
 * delivers full PostInfo records, while the receive and remove requests send back only a list of
 * texts. Each request names its reply through Result, and the reply's number is the request's plus
 * one, as with 607 and 608.
 */
#pragma once

#include "protocol/Enum.h"
#include "protocol/Types.h"
#include "protocol/core/Records.h"

namespace protocol {

#define POST_TYPE_MEMBERS(MEMBER) \
  MEMBER(kInvalid, 0)             \
  MEMBER(kFriend, 1)              \
  MEMBER(kGift, 2)
// A post whose type was never set reads as kInvalid, because 0 is neither kFriend nor kGift.
PROTOCOL_ENUM(PostType, POST_TYPE_MEMBERS)

struct PostInfo {
  Text UID{};
  // A StringInfo rather than a Text, like the description, the sender and the notice: its
  // StringType has to be looked at before StringValue is shown, since the value may be a key in
  // the localised texts.
  Ref<StringInfo> Title{};
  Ref<StringInfo> Description{};
  Ref<StringInfo> Sender{};
  Text Owner{};
  DateTime ExpiredTime{};
  // What the post promises, as RewardInfo rows; what was really granted comes back separately in
  // PostReceiveResultMessage.
  List<Ref<RewardInfo>> RewardList{};
  // Qualified with protocol:: because the field has the same name as its type, and the bare name
  // would change its meaning inside the struct.
  protocol::PostType PostType{};
  Ref<StringInfo> Notice{};
  DateTime SendTime{};
  bool IsReceived{};
};

struct PostDataRequestMessage {
  static constexpr MessageType kMessageType{609};
  using Result = struct PostDataResultMessage;
};

struct PostDataResultMessage {
  static constexpr MessageType kMessageType{610};
  List<Ref<PostInfo>> PostList{};
};

struct PostReceiveRequestMessage {
  static constexpr MessageType kMessageType{607};
  using Result = struct PostReceiveResultMessage;
  // A list, so one request can cover several posts.
  List<Text> PostList{};
};

struct PostReceiveResultMessage {
  static constexpr MessageType kMessageType{608};
  // One combined result for the whole request, even when it listed several posts: it does not say
  // which post an item or character came from. What automatic dismantling yielded is in a list of
  // its own inside it.
  Ref<RewardResultInfo> RewardResult{};
};

struct PostRemoveRequestMessage {
  static constexpr MessageType kMessageType{611};
  using Result = struct PostRemoveResultMessage;
  List<Text> PostList{};
};

// Does not repeat which posts were removed, so the caller must still have the list it sent in
// order to update its own mailbox.
struct PostRemoveResultMessage {
  static constexpr MessageType kMessageType{612};
};

}  // namespace protocol
